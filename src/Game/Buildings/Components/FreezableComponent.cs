namespace Ostrevia.Game;

/// <summary>The base of components that have no work of their own. They only note whether they are frozen, and react to it.</summary>
public abstract class FreezableComponent(KeyObject keyObject) : IDependentOnRoadsComponent
{
    public KeyObject KeyObject => keyObject;
    public bool Frozen { get; private set; }
    public bool Active => !Frozen;

    public virtual void Freeze() => Frozen = true;

    public virtual void UnFreeze() => Frozen = false;
}

/// <summary>
/// Belongs to a restaurant or shop with orders. Without a road, this component is frozen: the building gets no orders, and no steam rises from
/// its roof.
/// </summary>
public sealed class CommercialComponent : FreezableComponent
{
    public CommercialComponent(KeyObject keyObject) : base(keyObject) => ShowWork();

    public override void Freeze()
    {
        base.Freeze();
        ShowWork();
    }

    public override void UnFreeze()
    {
        base.UnFreeze();
        ShowWork();
    }

    void ShowWork() => KeyObject.MapObject?.ShowWork(!Frozen);
}

/// <summary>
/// Belongs to the city hall. While this component is frozen, the city hall adds nothing to the limits of the city. But the city hall needs no
/// road, so nothing freezes the component.
/// </summary>
public sealed class CityParamsComponent(KeyObject keyObject, ICityParamsFrozen cityParams) : FreezableComponent(keyObject)
{
    public override void Freeze()
    {
        base.Freeze();
        cityParams.Freeze(KeyObject);
    }

    public override void UnFreeze()
    {
        base.UnFreeze();
        cityParams.UnFreeze(KeyObject);
    }
}
