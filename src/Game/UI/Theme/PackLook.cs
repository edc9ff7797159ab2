/*
 * Holds PackGround's colours: Top and Foot for the gradient, Edge for the outline while the cell
 * isn't hovered.
 */
namespace Game;

public sealed record PackLook(Color Top, Color Foot, Color Edge)
{
    public static readonly PackLook Weapons = new(Color.Hex("#33429C"), Color.Hex("#7FB4FF"), Color.Hex("#CDE6FF"));
    public static readonly PackLook Materials = new(Color.Hex("#8A3F6A"), Color.Hex("#FFB878"), Color.Hex("#FFE8C0"));

    public static readonly PackLook Free = new(Color.Hex("#B0572A"), Color.Hex("#FFE27A"), Color.Hex("#FFF6C4"));
}
