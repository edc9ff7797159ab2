/*
 * Stands in for a soldier's single special attack and passes each call on to the one that is
 * running, or to all of them while none runs.
 */
namespace Game;

/// <summary>Gives a soldier several special attacks. Only one runs at a time.</summary>
[AddOn]
public sealed class MultiSpecial : Component, ISpecial
{
    readonly List<ISpecial> specials = [];
    Soldier owner = null!;
    ISpecial? active;

    public void AddSpecial(ISpecial special) => specials.Add(special);

    protected override void Started()
    {
        owner = Get<Soldier>()!;
        // Each SpecialActiveBase puts itself in this field in Created, so it is taken over here in
        // Started.
        owner.special = this;
        foreach (var component in Object.Components)
            if (component is ISpecial special && special != this) AddSpecial(special);
    }

    public bool ShouldActivate()
    {
        // The first ready attack in list order wins.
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
