/*
 * Leaves the waiting to the scheduler by yielding one wait object; the time is zero until
 * SetContent is called.
 */
using EngineCore.TaskSystem;

namespace Core.StateMachine;

public class DoWaitForSecondTask : BaseTask
{
    float _time;

    public DoWaitForSecondTask SetContent(float time)
    {
        _time = time;
        return this;
    }

    protected override IEnumerator Execute()
    {
        yield return new CoroutineSystemWaitForSeconds(_time);
    }
}
