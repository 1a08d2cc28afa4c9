using App;
using Engine;

namespace Client;

public class LogicControllerApplicationClient(Container container) : AbstractLogicControllerApplication(container);
