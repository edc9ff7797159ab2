namespace Screens;

/// <summary>The pages of the gallery.</summary>
sealed class GallerySheet : Sheet
{
    public override Type Shows => typeof(Gallery);

    public override IReadOnlyList<State> States => [.. Gallery.Pages.Select(State.InGallery)];
}
