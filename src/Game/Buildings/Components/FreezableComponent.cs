namespace Ostrevia.Game;

/// <summary>A component whose only state is whether it is frozen.</summary>
public abstract class FreezableComponent(KeyObject keyObject) : IDependentOnRoadsComponent
{
    public KeyObject KeyObject => keyObject;
    public bool Frozen { get; private set; }
    public bool Active => !Frozen;

    public virtual void Freeze() => Frozen = true;

    public virtual void UnFreeze() => Frozen = false;
}

/// <summary>Of a building that takes the bureau's orders. While it is frozen for want of a road it gets none, and its kitchen is cold.</summary>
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

/// <summary>Of the city hall. While frozen, it adds nothing to the limits of the city.</summary>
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
