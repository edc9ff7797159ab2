namespace Game;

/// <summary>The scene behind the season pass: luggage on the agency's roof, and two agents in the season's outfits.</summary>
public sealed class SeasonLuggage : Component
{
    /// <summary>The vertical position of the agents' feet on the screen, from 0 at the top to 1 at the bottom.</summary>
    internal const float Feet = 0.72f;

    /// <summary>The agents' height on the screen. With 1, they would be as tall as the screen.</summary>
    internal const float Height = 0.36f;

    public static readonly Template<SeasonLuggage> Template = new("Season", static () =>
    {
        var root = new SceneObject("Season");
        root.Add<SeasonLuggage>();
        var wearers = PassController.GetActivePass().wearers;
        OfficeRoof.Friend(root, wearers[0], "HandsOnHips", new(-2.95f, 0, -0.4f), 162);
        OfficeRoof.Friend(root, wearers[1], "HandsFolded", new(3, 0, -0.2f), 196);
        OfficeRoof.Place(root, "PASS_0_LARGE", new(-4.5f, 0, 0.3f), 165, 2);
        OfficeRoof.Place(root, "PASS_0_MEDIUM", new(-4.45f, 1.72f, 0.3f), 172, 1.25f);
        OfficeRoof.Place(root, "PASS_0_SMALL", new(-4.15f, 0, -1.3f), 160, 1.1f);
        OfficeRoof.Place(root, "PASS_0_LARGE", new(4.6f, 0, 0.2f), 200, 1.5f);
        OfficeRoof.Place(root, "Cat", new(4.55f, 1.28f, 0.1f), 195);
        return root;
    });
}
