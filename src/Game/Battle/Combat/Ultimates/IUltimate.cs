namespace Game;

/// <summary>The great thing that an agent can do once the charge is full.</summary>
public interface IUltimate
{
    void OnClick();

    /// <summary>0 to 1.</summary>
    float GetChargeProgress();

    float GetCharge();

    bool IsCharged();

    void AddCharge(float charge);

    void SetCharge(float charge);
}
