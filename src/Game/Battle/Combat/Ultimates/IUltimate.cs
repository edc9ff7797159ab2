namespace Game;

/// <summary>An agent's ultimate: a strong ability that the player can use when it is charged.</summary>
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
