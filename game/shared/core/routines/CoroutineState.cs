/*
 * Lists the states of a routine in an order that matters: IsCompleted tests for Stopped or above,
 * so a state of an unfinished routine must stand before Stopped, and NotStarted must stay first as
 * the default value.
 */
namespace EngineCore.CoroutineSystem;

public enum CoroutineState
{
    NotStarted,
    InProgress,
    Paused,
    Stopped,
    Completed,
}
