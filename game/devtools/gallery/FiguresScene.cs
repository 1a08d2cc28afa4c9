/*
 * Places three armed soldiers in the arena and drives them together through animator parameters.
 * AddSoldier collects the animators in _soldiers, and the steps call Move and Shoot, which set the
 * same values on all of them. The graph from MakeGraph turns these values into clips.
 */
using Client.Views;

namespace Game.DevTools;

/// <summary>Soldiers of both teams in the arena: they stand, walk, run and shoot.</summary>
[SceneGroup(SceneGroup.Characters)]
sealed class FiguresScene : DeveloperScene
{
    /// <summary>
    /// One graph serves all the soldiers; the parameters are set on each animator.
    /// </summary>
    static readonly AnimatorGraph _graph = MakeGraph();

    readonly List<Animator> _soldiers = [];

    public override bool NeedsWholeWindow => true;

    protected override void Build()
    {
        AddDaylight();
        AddArena();
        AddCamera(new Vector3(-8.6f, 1.45f, -18.6f), new Vector3(-6.2f, 1.2f, -13.5f));
        AddSoldier("rifle", new Vector3(-8.05f, 0, -15.3f), 190, isOrange: false);
        AddSoldier("sniper", new Vector3(-6.9f, 0, -13.2f), 205, isOrange: false);
        AddSoldier("splitter", new Vector3(-5.9f, 0, -15.4f), 225, isOrange: true);

        Step("Walk", () => Move(0, 0.5f), 0.5f);
        Step("Run", () => Move(0, 1), 0.5f);
        Step("Run sideways", () => Move(1, 0), 0.5f);
        Step("Stand", () => Move(0, 0), 0.5f);
        Step("Shoot", () => Shoot(true), 0.5f);
        Step("Hold the fire", () => Shoot(false), 0.5f);
    }

    /// <summary>
    /// Sets both axes each time, so running sideways also cancels the earlier run ahead.
    /// </summary>
    void Move(float right, float ahead)
    {
        foreach (var soldier in _soldiers)
        {
            soldier.SetFloat("Right", right);
            soldier.SetFloat("Ahead", ahead);
        }
    }

    void Shoot(bool isShooting) => _soldiers.ForEach(soldier => soldier.SetBool("IsShooting", isShooting));

    void AddSoldier(string weapon, Vector3 place, float yaw, bool isOrange)
    {
        var soldier = Figures.Add(Object, "models/soldier", "SoldierView", _graph);
        Figures.Arm(soldier, "PivotWeapon", $"models/{weapon}", "ViewCharacter");
        soldier.Transform.Set(place, Rotations.FromEuler(0, yaw));
        // Blue soldiers keep the model's own colours.
        if (isOrange)
            soldier.Object.Paint("team", Color.Hex("#FF7A1A"));
        _soldiers.Add(soldier);
    }

    static AnimatorGraph MakeGraph()
    {
        var graph = new AnimatorGraph();
        graph
            .AddLayer("Base")
            .AddState(
                "Move",
                new ClipBlend("Right", "Ahead").Add(0, 0, "Idle").Add(0, 0.5f, "Walk_F").Add(0, 1, "Run_F").Add(1, 0, "Run_R")
            );
        // This layer starts at the spine, so the arms can hold or shoot while the legs follow the
        // base layer.
        var arms = graph.AddLayer("Arms", "Spine");
        var hold = arms.AddState("Hold", "Hold", loops: true);
        var shoot = arms.AddState("Shoot", "Shoot_Loop", loops: true);
        hold.To(shoot).When("IsShooting");
        // Both transitions test the same flag, so the soldiers shoot for as long as it is set and
        // then return to holding.
        shoot.To(hold, 0.2f).Unless("IsShooting");
        return graph;
    }
}
