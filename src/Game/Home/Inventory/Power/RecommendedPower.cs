namespace Game;

/// <summary>Compares the player's combat power with the enemies' before a fight.</summary>
static class RecommendedPower
{
    /// <param name="skull">a warning, shown if the player is clearly weaker</param>
    /// <param name="ratio">the player's combat power, divided by the power needed</param>
    public static void Show(Label text, Image skull, int recommended, float ratio)
    {
        text.Text = LocalizedUIText.GetString("rec_cp_n",
            $"<color={GameUtils.GetComparisonColor(ratio)}>{GameUtils.FormatGroupedNumber(recommended)}</color>",
            GameUtils.FormatGroupedNumber(GameUtils.GetCombatPower()));
        skull.Object.Active = ratio <= GameUtils.ClearlyWorse;
    }
}
