using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Gives key objects their models.</summary>
public interface IViewManager
{
    /// <summary>Gives an object the model with this name, in place of its present one.</summary>
    void UpdateView(KeyObject keyObject, string viewName);

    /// <summary>Creates a model without giving it to an object. Null when there is no model with this name.</summary>
    /// <param name="number">a number that chooses the form and the colours; the same number always chooses the same ones</param>
    Node3D? CreateView(string viewName, Entity entity, int number);
}

public sealed class ViewManager(IResourceSystem resourceSystem) : IViewManager
{
    public void UpdateView(KeyObject keyObject, string viewName) =>
        keyObject.MapObject?.UpdateViewTransform(CreateView(viewName, keyObject.Entity, keyObject.Id + keyObject.VirtualId));

    public Node3D? CreateView(string viewName, Entity entity, int number)
    {
        Node3D? view = null;
        resourceSystem.InstantiateAsync<Node3D>(viewName, made => view = made);
        if (view is null) Log.Error($"Can't load prefab view [id: {entity.Id}]");
        if (view is ModelNode model)
        {
            model.StandFor(entity.Id, number);
            model.Move();
        }

        return view;
    }
}

public static class ViewManagerRegister
{
    public static void AddViewManager(this ServicesSystem services) =>
        services.Add<IViewManager, ViewManager>();
}
