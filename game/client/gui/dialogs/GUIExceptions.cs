/*
 * Gives the GUI exceptions a common base, so that one catch clause can take them all. Those for
 * the loader, the spawner and the visualizer put the service concerned before the message, in its
 * string form. A null service is allowed and leaves that place in the text blank.
 */
namespace EngineCore.GuiSystem;

public abstract class ExceptionGUIBase(string message, Exception? innerException = null) : Exception(message, innerException);

/// <summary>A controller, view, widget or the history was used wrongly.</summary>
public class ExceptionGUIManager(string message, Exception? innerException = null) : ExceptionGUIBase(message, innerException);

public class ExceptionGUIResourceLoader(IGUIResourcesLoader? resourceLoader, string message, Exception? innerException = null)
    : ExceptionGUIBase($"GUI resource loader: {resourceLoader}. {message}", innerException);

public class ExceptionGUIViewSpawner(IGUIViewSpawner? viewSpawner, string message, Exception? innerException = null)
    : ExceptionGUIBase($"VIEW_CREATER: {viewSpawner}. {message}", innerException);

public class ExceptionGUIVisualizer(AbstractGUIVisualizer? visualizer, string message, Exception? innerException = null)
    : ExceptionGUIBase($"GUI Vizualizer: {visualizer}. {message}", innerException);
