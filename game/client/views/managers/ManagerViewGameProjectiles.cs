/*
 * Gives projectile models their views, wholly through the base class.
 */
namespace Game.Views;

public class ManagerViewGameProjectiles(ManagerNetworkModelsProjectiles managerModel)
    : ManagerViewsBase<ModelProjectile, IView>(managerModel);
