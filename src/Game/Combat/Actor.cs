namespace Game;

/// <summary>Whoever fights: the player and the enemies.</summary>
public abstract partial class Actor : Component
{
    public float health = 100;
    public float maxHealth;

    public Improvements improvements;

    protected Actor() => improvements = new(this);

    public bool IsFullHealth() => health >= maxHealth;
}
