/*
 * Turns the entries of Gallery.Pages into states, in the same order, so a new page needs no change
 * here.
 */
namespace Screens;

sealed class GallerySheet : Sheet
{
    public override Type Shows => typeof(Gallery);

    public override IReadOnlyList<State> States => [.. Gallery.Pages.Select(State.InGallery)];
}
