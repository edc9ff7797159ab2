namespace Game;

/// <summary>For a soldier with several special attacks. The first attack that is ready begins, and the other attacks wait until it is over.</summary>
[AddOn]
public sealed class MultiSpecial : Component, ISpecial
{
    readonly List<ISpecial> specials = [];
    Soldier owner = null!;
    ISpecial? active;

    public void AddSpecial(ISpecial special) => specials.Add(special);

    /// <summary>Each attack sets itself as the soldier's special when it is created. This method runs later and overrides that.</summary>
    protected override void Started()
    {
        owner = Get<Soldier>()!;
        owner.special = this;
        foreach (var component in Object.Components)
            if (component is ISpecial special && special != this) AddSpecial(special);
    }

    public bool ShouldActivate()
    {
        if (specials.Find(static special => special.ShouldActivate()) is not { } ready) return false;
        active = ready;
        return true;
    }

    public void Process() => active?.Process();

    public void SpecialUpdate()
    {
        if (!owner.IsSpecial()) active = null;
        if (active != null) active.SpecialUpdate();
        else specials.ForEach(static special => special.SpecialUpdate());
    }
}
