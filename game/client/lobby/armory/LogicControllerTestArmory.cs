namespace Game.Client;

/// <summary>Opens and closes the armory with F5, without the hub. The session must already have a selected preset.</summary>
public class LogicControllerTestArmory(IManagerLogicController controllers, World world) : LogicControllerBase
{
    LogicControllerArmory _armory = null!;
    bool _isOpen;

    public void OpenClose()
    {
        if (_isOpen)
            _armory.Close();
        else
            _armory.OpenArmory();
        _isOpen = !_isOpen;
    }

    protected override void CustomInit()
    {
        _armory = ControllerAggregator.CreateInnerController<LogicControllerArmory>(controllers);
        _armory.Initialize();
        ProcessAggregator!.RegisterIEnumerateProcessor(WatchKey());
    }

    IEnumerator WatchKey()
    {
        while (true)
        {
            yield return null;
            if (world.Input.IsReleased(Key.F5))
                OpenClose();
        }
    }
}
