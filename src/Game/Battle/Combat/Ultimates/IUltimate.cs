namespace Game;

/// <summary>An agent's ultimate: a strong ability that must be charged before the player can use it.</summary>
public interface IUltimate
{
    void OnClick();

    /// <summary>How full the charge is, 0 to 1.</summary>
    float GetChargeProgress();

    float GetCharge();

    bool IsCharged();

    void AddCharge(float charge);

    void SetCharge(float charge);
}
