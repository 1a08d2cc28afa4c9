using ApplicationSystems.DataModels;

namespace Game.Definitions;

/// <summary>The conditions under which an offer starts and ends.</summary>
public class RulesStartStop : IDefinitionComponent
{
    public IChecker? start;
    public IChecker? stop;

    public string ComponentName => nameof(RulesStartStop);
}

/// <summary>How long an offer lasts.</summary>
public class DurationComponent : IDefinitionComponent
{
    public long durationSec;

    public string ComponentName => "DurationComponent";
}

/// <summary>The offer opens by itself.</summary>
public class ShowPopup : IDefinitionComponent
{
    public string ComponentName => "ShowPopup";
}
