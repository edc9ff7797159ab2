namespace Game;

/// <summary>The movements for each way of holding a weapon.</summary>
[ContentOf("catalogues/animation-types.json")]
public sealed class AnimationTypeMap
{
    public List<TypeMap> map = [];

    public sealed class TypeMap
    {
        public WeaponType weaponType;
        public Dictionary<MeleeAnimationType, AnimatorController> melee = [];
        public Dictionary<RangedAnimationType, AnimatorController> ranged = [];
    }

    public static AnimationTypeMap Loaded => ContentLibrary.Game.One<AnimationTypeMap>();

    public static AnimatorController Unarmed => ContentLibrary.Game.Get<AnimatorController>("Fighter")!;

    /// <summary>Returns the movements of a fighter with this weapon. If the result is null, the fighter keeps its present movements.</summary>
    public AnimatorController? Find(WeaponData weapon)
    {
        if (weapon.movements != null) return weapon.movements;
        var type = map.Find(type => type.weaponType == weapon.weaponType);
        return weapon.weaponType switch
        {
            WeaponType.Ranged => type?.ranged.GetValueOrDefault(weapon.rangedAnimationType),
            WeaponType.Melee => type?.melee.GetValueOrDefault(weapon.meleeAnimationType),
            _ => null,
        };
    }
}
