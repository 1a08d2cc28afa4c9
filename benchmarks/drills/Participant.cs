using System.Collections.Concurrent;
using System.Text.Json;
using Benchmarks.Servers;

namespace Benchmarks.Drills;

/// <summary>One process of a drill, with all that it has printed.</summary>
sealed class Participant
{
    readonly ConcurrentQueue<(string Text, bool IsError)> _lines = new();
    volatile ClientStatus _status = new();

    public Participant(string name, string[] command, string folder)
    {
        Name = name;
        Process = new(command, folder, TakeLine);
    }

    public string Name { get; }
    public GameProcess Process { get; }

    /// <summary>Only a client has one.</summary>
    public ClientStatus Status => _status;
    public int OrdersGiven { get; set; }

    /// <summary>The drill provokes errors in this process and judges them itself.</summary>
    public bool MayComplain { get; set; }

    public IEnumerable<string> Lines => _lines.Select(line => line.Text);

    /// <summary>The lines of its error output: warnings, errors and stack traces.</summary>
    public IEnumerable<string> Complaints => _lines.Where(line => line.IsError).Select(line => line.Text);

    public int Count(string text) => Lines.Count(line => line.Contains(text));

    void TakeLine(string line, bool isError)
    {
        // A killed client may leave half a line.
        if (line.StartsWith(DrillClient.StatusPrefix) && line.EndsWith('}'))
            _status = JsonSerializer.Deserialize<ClientStatus>(line[DrillClient.StatusPrefix.Length..])!;
        else
            _lines.Enqueue((line, isError));
    }
}
