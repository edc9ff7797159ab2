namespace Game;

/// <summary>
/// The weapons, gear and agents from the content files. Never change them: tests run several games at the same time, and all games use
/// the same objects.
/// </summary>
public sealed class ReferenceItems
{
    static readonly Lazy<ReferenceItems> loaded = new(() => new());

    public static ReferenceItems Loaded => loaded.Value;

    public readonly List<WeaponData> weapons = ContentLibrary.Game.All<WeaponData>();
    public readonly List<GearData> gear = ContentLibrary.Game.All<GearData>();
    public readonly List<AgentData> agents = ContentLibrary.Game.All<AgentData>();

    internal readonly Dictionary<WeaponId, WeaponData> weaponMap;
    internal readonly Dictionary<GearId, GearData> gearMap;

    ReferenceItems()
    {
        weaponMap = weapons.ToDictionary(weapon => weapon.id);
        gearMap = gear.ToDictionary(piece => piece.id);
    }
}
