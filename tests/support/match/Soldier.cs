namespace Tests.MatchFlow;

/// <summary>Plays a match to its end: joins, walks to where the fight is, fires at visible enemies and respawns.</summary>
/// <param name="ground">Where he can walk.</param>
/// <param name="goal">Where he wants to be.</param>
public sealed class Soldier(HeadlessClient client, Navigation ground, Vector3 goal)
{
    const double SecondsBetweenRequests = 0.5;
    const double SecondsBetweenPaths = 1;

    readonly NavPath _path = new();
    double _nextRequest,
        _nextPath;
    int _corner;

    public HeadlessClient Client { get; set; } = client;

    public bool IsAway { get; set; }

    /// <summary>Once a step.</summary>
    public void Act(double now)
    {
        if (IsAway)
            return;
        if (!Client.IsPlaying)
        {
            if (now < _nextRequest)
                return;
            _nextRequest = now + SecondsBetweenRequests;
            if (Client.Character is null)
                Client.Input.SendStartBattle();
            else
                Client.Input.SendRespawnRequest();
            return;
        }
        Client.Target = Client.FindEnemy();
        Client.IsFiring = Client.Target is not null;
        Client.Move(Client.Target is null || _nextPath - now > SecondsBetweenPaths / 2 ? FindWay(now) : default);
    }

    Vector2 FindWay(double now)
    {
        if (now >= _nextPath)
        {
            _nextPath = now + SecondsBetweenPaths;
            _corner = 1;
            ground.FindPath(Client.Position, goal, _path);
        }
        while (_corner < _path.Corners.Length)
        {
            var way = _path.Corners[_corner] - Client.Position;
            var flat = new Vector2(way.X, way.Z);
            if (flat.Length() > 0.4f)
            {
                if (Client.Target is null)
                    Client.Look = Vector3.Normalize(new(way.X, 0, way.Z));
                return Vector2.Normalize(flat);
            }
            _corner++;
        }
        return default;
    }
}
