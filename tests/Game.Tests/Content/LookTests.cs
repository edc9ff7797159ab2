namespace Game.Tests.Content;

/// <summary>Whatever the content names as a look must have a model.</summary>
public sealed class LookTests
{
    static void ExpectModels(IEnumerable<(object Who, string Look)> looks)
    {
        var missing = looks.Where(look => look.Look.Length > 0 && !GameModels.All.Has(look.Look)).Select(look => $"{look.Who} looks like {look.Look}, which has no model.");
        Assert.True(!missing.Any(), string.Join('\n', missing));
    }

    [Fact]
    public void Weapons() => ExpectModels(ContentLibrary.Game.All<WeaponData>().Select(weapon => ((object)weapon, weapon.look)));

    [Fact]
    public void Gear() => ExpectModels(ContentLibrary.Game.All<GearData>().Select(gear => ((object)gear.id, gear.look)));

    [Fact]
    public void Outfits() => ExpectModels(ContentLibrary.Game.All<SkinData>().Select(skin => ((object)skin.id, skin.look)));

    [Fact]
    public void Chests() => ExpectModels(ContentLibrary.Game.All<ChestConfigData>().Select(chest => ((object)chest.chestQuality, chest.look)));

    /// <summary>What a place does not have it borrows from Lantern Row, and is known no more.</summary>
    [Fact]
    public void Places() => ExpectModels(
        from place in ContentLibrary.Game.All<PlaceLook>()
        from thing in place.besides.Concat(["Landmark", "Gate", "Fence", "Post", "Block", "Row", "SideLongObject", "Mark", "Facade_0"])
        select ((object)place.world, $"{place.world}.{thing}"));

    [Fact]
    public void WhatWeaponsPutIntoTheWorldExists()
    {
        var missing = from weapon in ContentLibrary.Game.All<WeaponData>()
                      from name in weapon.projectilePrefabs.Append(weapon.shootFX).Append(weapon.shellPrefab).Append(weapon.meleeHitFX)
                      where !string.IsNullOrEmpty(name) && !ContentLibrary.Game.TemplateNames.Contains(name)
                      select $"{weapon} names the template {name}, which does not exist.";
        Assert.True(!missing.Any(), string.Join('\n', missing));
    }

    [Fact]
    public void WhatAgentsAndGearBringAlongExists() => Assert.All(
        Database.ReferenceItems.agents.SelectMany(agent => new[] { agent.abilityObject, agent.ultimate })
            .Concat(ContentLibrary.Game.All<GearData>().Select(gear => gear.inGameTemplate)).OfType<string>(),
        name => Assert.Contains(name, ContentLibrary.Game.TemplateNames));
}
