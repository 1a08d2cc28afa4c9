/*
 * Gives map object models their views, wholly through the base class.
 */
namespace Game.Views;

public class ManagerViewMapObjects(ManagerNetworkModelsMapObject managerModel) : ManagerViewsBase<ModelMapObject, IView>(managerModel);
