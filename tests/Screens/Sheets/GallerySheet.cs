namespace Screens;

/// <summary>What the game is made of.</summary>
sealed class GallerySheet : Sheet
{
    public override Type Shows => typeof(Gallery);

    public override IReadOnlyList<State> States => [.. Gallery.Pages.Select(State.InGallery)];
}
