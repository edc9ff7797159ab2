using System.Collections.Concurrent;

namespace Game;

/// <summary>The game's icons: models, turned so that they are easy to recognise.</summary>
public static class Icons
{
    const float Detail = 2;

    static readonly ConcurrentDictionary<string, Icon> icons = new();
    static readonly ConcurrentDictionary<(string, Rarity), Model> painted = new();

    /// <summary>How white weapon parts are in icons. In their full colour, they would look like the ground of their cell.</summary>
    const float PartWhiteness = 0.6f;

    // Turns a weapon so that its barrel points to the right, slightly up and slightly away from the camera.
    static readonly Quaternion Weapon = Rotations.Euler(0, 0, 24) * Turn(10, 68);
    static readonly Quaternion Front = Turn(-14, 202);
    static readonly Quaternion Face = Turn(-4, 196);
    static readonly Quaternion FromCorner = Turn(-24, 205);
    static readonly Quaternion FromAbove = Turn(-38, 208);

    static Quaternion Turn(float pitch, float yaw) => Rotations.Euler(pitch, 0, 0) * Rotations.Yaw(yaw);

    extension(Icon)
    {
        public static Icon Of(WeaponData weapon, Rarity rarity = Rarity.COMMON) => OfWeapon(weapon.look, rarity);

        public static Icon OfWeapon(string look, Rarity rarity = Rarity.COMMON) =>
            icons.GetOrAdd($"{look} {rarity}", _ =>
            {
                var model = WeaponLooks.Get(look, rarity, Detail);
                return new(Whole(model), model.HasPoint("muzzle") ? Weapon : Front);
            });

        /// <summary>Returns the icon of the model with this name. For a weapon, call OfWeapon instead.</summary>
        public static Icon Of(string look) =>
            Make(look, () => Whole(GameModels.Get(look, Detail)), look is "Cash" ? FromAbove : Front);

        /// <summary>Returns an icon of the character's head. Machines, which have no head, are shown whole.</summary>
        public static Icon OfFace(string look) => Make("Face " + look, () =>
        {
            var model = GameModels.Get(look, Detail);
            return Whole(model, model.Parts.ContainsKey("head") ? static part => part is "head" or "hair" or "hat" or "headring" : null);
        }, Face);

        public static Icon Of(LootElement loot) => LootKind.Of(loot.type)!.Icon(loot);

        public static Icon Of(GameUtils.WeaponPartIdentifier part) => InPaint(NameOf(part), part.rarity, PartWhiteness);

        /// <summary>Returns the general icon for weapon parts of this rarity. Each kind of part also has its own icon.</summary>
        public static Icon OfParts(Rarity rarity) => InPaint("Parts", rarity, PartWhiteness);

        public static Icon OfAgentCard(Rarity rarity) => InPaint("AgentCard", rarity);

        /// <summary>Returns the icon of a random reward: a die with dots in the rarity's colour.</summary>
        public static Icon OfDice(Rarity rarity) => InPaint("Dice", rarity);

        public static Icon Of(GearCategory slot) => Icon.Of($"Slot_{slot}");

        public static Icon Of(EnhancementId enhancement) => Icon.Of($"Enhancement_{enhancement}");

        public static Icon Of(GearBonusId bonus) => Icon.Of($"Bonus_{bonus}");

        public static Icon Of(AffixType trait) => Icon.Of($"Trait_{trait}");

        public static Icon Of(AgentAbility ability) => Icon.Of($"Ability_{ability}");

        public static Icon OfUltimate(AgentId agent) => Icon.Of($"Ultimate_{agent}");

        public static Icon Of(WorldType world) => Make("World " + world, () => PieceOf(world), FromCorner);
    }

    static List<IconPart> PieceOf(WorldType world)
    {
        var look = PlaceLook.Of(world);
        var piece = new MeshBuilder().Next(Matrix4x4.CreateTranslation(0, -0.5f, 0), (look.accent * 0.8f).WithAlpha(0))
            .Turned([new(0, 0), new(3.1f, 0), new(3.4f, 0.2f), new(3.4f, 0.44f), new(3.3f, 0.5f)], 18)
            .Next(Matrix4x4.Identity, look.floor.WithAlpha(0)).Turned([new(3.3f, 0), new(0, 0)], 18);
        void Stand(string name, float x, float z, float turn, float size) => piece.Next(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(turn)
            * Matrix4x4.CreateTranslation(x, 0, z), Color.White.WithAlpha(0)).Add(PlaceModels.Get(world, name).Mesh);
        Stand("Facade_0", 0, -1.8f, 0, 0.86f);
        Stand("SideLongObject", -0.5f, 0.5f, 1.2f, 0.5f);
        Stand("TallTree", 2.2f, 0, 0, 0.62f);
        Stand("Cube1x1", 1.1f, 1.9f, 0.4f, 0.9f);
        Stand("Lamp", -2.4f, 1.2f, 0, 0.7f);
        return [new(piece.Build(), Matrix4x4.Identity, Color.White)];
    }

    static Icon InPaint(string look, Rarity rarity, float whiteness = 0) =>
        Make($"{look} {rarity}", () => Whole(Paint(look, rarity, Detail, whiteness)), Front);

    /// <summary>Returns the model in the rarity's colour.</summary>
    public static Model GetInPaint(string look, Rarity rarity) =>
        painted.GetOrAdd((look, rarity), static key => Paint(key.Item1, key.Item2, detail: 1, whiteness: 0));

    static Model Paint(string look, Rarity rarity, float detail, float whiteness)
    {
        // The model of an agent card contains one sign for each rarity. Only the sign of the given rarity is drawn.
        var paints = Enum.GetValues<Rarity>().ToDictionary(sign => sign.ToString(), sign => sign == rarity ? Color.White : (Color?)null);
        paints["paint"] = Color.Lerp(ContentLibrary.Game.One<RarityReference>().GetColor(rarity), Color.White, whiteness);
        return GameModels.All.Build(look, detail, paints);
    }

    public static Model GetPart(GameUtils.WeaponPartIdentifier part) => GetInPaint(NameOf(part), part.rarity);

    static string NameOf(GameUtils.WeaponPartIdentifier part) => $"Part_{part.category}_{Math.Clamp(part.type, 1, 3)}";

    static Icon Make(string name, Func<List<IconPart>> parts, Quaternion turned) =>
        icons.GetOrAdd(name, _ => new(parts(), turned));

    static List<IconPart> Whole(Model model, Predicate<string>? isShown = null)
    {
        var parts = new List<IconPart>();
        foreach (var (name, mesh) in model.Parts)
            if (mesh.TriangleCount > 0 && isShown?.Invoke(name) != false)
                parts.Add(new(mesh, Matrix4x4.CreateTranslation(model.Point(name)), Color.White));
        return parts;
    }
}
