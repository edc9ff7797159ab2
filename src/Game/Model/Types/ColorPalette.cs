/*
 * Keeps colours as text with the leading #, ready to be placed in a colour tag without conversion.
 */
namespace Game;

public static partial class GameUtils
{
    /// <summary>Colours for single words in a text, as in &lt;color=#ffec1e&gt;word&lt;/color&gt;.</summary>
    public static class ColorPalette
    {
        public const string HighlightColor = "#ffec1e";
        public const string WeaponStatColor = "#ff82e3";
        public const string PositiveColor = "#55fd43";
        public const string NegativeColor = "#ff5252";
        public const string LevelColor = "#82e6ff";
        /// <summary>
        /// The comparison colours are separate from PositiveColor and NegativeColor, so a change to
        /// one pair does not reach the other.
        /// </summary>
        public const string CompareWorseColor = "#fb5230";
        public const string CompareEqualColor = "#FFF547";
        public const string CompareBetterColor = "#61f95a";
        public const string UnaffordableColor = "#FF7374";
    }
}
