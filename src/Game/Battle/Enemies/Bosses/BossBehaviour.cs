/*
 * Links a state of a boss's state machine to what the boss does in it. Entering the state finds
 * the boss and calls Enter, frames call Tick while the boss can act, and leaving calls Exit. By
 * default, Enter and Exit write the START and END activations into the machine's parameters. A
 * subclass that overrides Exit without calling the base method must apply its END activations
 * itself.
 */
namespace Game;

/// <summary>What a boss does in one state of its state machine.</summary>
public class BossBehaviour : StateBehaviour
{
    public enum ParameterType { TRIGGER = 0, BOOL = 1, INT = 2, FLOAT = 3 }

    public enum ActivationTime { START = 0, END = 1 }

    public struct ParameterActivation
    {
        public ParameterType type;
        public ActivationTime time;
        public string name;
        public int intValue;
        public float floatValue;
        public bool boolValue;

        public readonly void Apply(Animator machine)
        {
            // The type decides which value field is read. A trigger reads none of them, so the
            // others may stay at their defaults.
            switch (type)
            {
                case ParameterType.TRIGGER: machine.SetTrigger(name); break;
                case ParameterType.BOOL: machine.SetBool(name, boolValue); break;
                case ParameterType.INT: machine.SetInteger(name, intValue); break;
                case ParameterType.FLOAT: machine.SetFloat(name, floatValue); break;
            }
        }
    }

    public List<ParameterActivation> activations = [];

    protected Boss boss = null!;

    protected static Player Player => SceneReferences.Player!;

    public void ActivateParameters(ActivationTime time)
    {
        foreach (var activation in activations)
            if (activation.time == time) activation.Apply(Animator);
    }

    public virtual void Enter() => ActivateParameters(ActivationTime.START);

    public virtual void Exit() => ActivateParameters(ActivationTime.END);

    public virtual void Tick() { }

    protected sealed override void Entered()
    {
        // The boss is looked up before Enter, because overrides of Enter already use it.
        boss ??= Animator.Get<Boss>()!;
        Enter();
    }

    /// <summary>Calls <see cref="Tick"/> in every frame in which the boss can act. Before the player has moved, it has no target, and waits.</summary>
    protected sealed override void Frame()
    {
        // While this check fails, timers that count in Tick stand still too.
        if (boss is { alive: true, canAct: true, IsEnabled: true, attackTarget: not null }) Tick();
    }

    protected sealed override void Left() => Exit();
}
