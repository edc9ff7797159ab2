namespace Engine;

// Each layer plays one state at a time, and takes at most one transition in a frame.
// Behaviours and event listeners can change the state, or even the whole controller. So after each call to them, `IsOver` checks whether the
// state has changed.
public sealed partial class Animator
{
    struct Layer
    {
        public static readonly Layer Unbegun = new() { state = -1, before = -1 };

        /// <summary>-1 before the layer has begun.</summary>
        public int state;

        /// <summary>How far the clip has played, in clip lengths.</summary>
        public float time;

        public float eventsDoneUntil;

        /// <summary>During a blend, the state that fades out. Otherwise -1.</summary>
        public int before;

        /// <summary>How far the clip of the state that fades out has played, in clip lengths.</summary>
        public float beforeTime;

        /// <summary>How many seconds of the blend have passed.</summary>
        public float blended;

        /// <summary>How many seconds the whole blend takes.</summary>
        public float blendTime;

        /// <summary>Each visit to a state gets a new number. <see cref="IsOver"/> compares the numbers to see whether a visit has ended.</summary>
        public int visit;
    }

    int visits;

    internal override void Animate()
    {
        var seconds = Time.Delta * Speed;
        if (plan == null || seconds <= 0) return;
        var running = plan;
        for (var layer = 0; layer < layers.Length && plan == running; layer++)
        {
            if (layers[layer].state < 0) Begin(layer);
            else StepLayer(layer, seconds);
        }
    }

    void StepLayer(int layer, float seconds)
    {
        var visit = layers[layer].visit;
        foreach (var behaviour in plan!.layers[layer].states[layers[layer].state].Behaviours)
        {
            behaviours[behaviour.Place].Frame();
            if (IsOver(layer, visit)) return;
        }

        ref var running = ref layers[layer];
        if (running.before >= 0)
        {
            running.beforeTime += seconds * PaceOf(layer, running.before);
            running.blended += seconds;
            if (running.blended >= running.blendTime) running.before = -1;
        }
        var earlier = running.time;
        running.time += seconds * PaceOf(layer, running.state);
        if (!TellEvents(layer, earlier, visit)) return;
        TakeTransition(layer, earlier);
    }

    /// <summary>Returns how many clip lengths the state plays per second.</summary>
    float PaceOf(int layer, int state)
    {
        var playing = plan!.layers[layer].states[state];
        var speed = playing.SpeedParameter < 0 ? playing.Speed : playing.Speed * values[playing.SpeedParameter];
        return speed / MathF.Max(playing.Clip?.length ?? 1, 0.001f);
    }

    bool TellEvents(int layer, float earlier, int visit)
    {
        if (plan!.layers[layer].states[layers[layer].state].Clip is not { events.Count: > 0 } clip) return true;
        var rounds = clip.loop ? (int)(MathF.Floor(layers[layer].time) - MathF.Floor(earlier)) : 0;
        for (; rounds >= 0; rounds--)
        {
            var eventsDoneUntil = layers[layer].eventsDoneUntil;
            var upTo = rounds > 0 ? clip.length
                : (clip.loop ? layers[layer].time - MathF.Floor(layers[layer].time) : layers[layer].time) * clip.length;
            layers[layer].eventsDoneUntil = rounds > 0 ? -1 : upTo;
            foreach (var moment in clip.events)
                if (moment.at > eventsDoneUntil && moment.at <= upTo && !Tell(moment, layer, visit)) return false;
        }
        return true;
    }

    bool Tell(ClipEvent moment, int layer, int visit)
    {
        var listeners = Object.Components;
        for (var i = 0; i < listeners.Count; i++)
        {
            if (listeners[i] is IClipEvents listener) listener.OnClipEvent(moment.name, moment.number, moment.asset);
            if (IsOver(layer, visit)) return false;
        }
        return true;
    }

    void TakeTransition(int layer, float earlier)
    {
        var layerPlan = plan!.layers[layer];
        var state = layers[layer].state;
        foreach (var transition in layerPlan.any)
            if (transition.To != state && Takes(transition)) return;
        foreach (var transition in layerPlan.states[state].Transitions)
            if (Takes(transition)) return;

        bool Takes(TransitionPlan transition)
        {
            if (transition.ExitTime is { } exit && !HasPassed(exit) || !Holds(transition)) return false;
            UseTriggers(transition);
            if (transition.To < 0) GoThroughEntry(layer, transition.Blend);
            else Enter(layer, transition.To, transition.Blend, 0);
            return true;
        }

        bool HasPassed(float exit)
        {
            var now = layers[layer].time;
            return exit < 1 && layerPlan.states[state].Clip is { loop: true }
                ? MathF.Floor(now - exit) > MathF.Floor(earlier - exit)
                : now >= exit;
        }
    }

    bool Holds(TransitionPlan transition)
    {
        foreach (var condition in transition.Conditions)
            if (!condition.Holds(values)) return false;
        return true;
    }

    void UseTriggers(TransitionPlan transition)
    {
        foreach (var condition in transition.Conditions)
            if (plan!.isTrigger[condition.Parameter]) values[condition.Parameter] = 0;
    }

    void Begin(int layer)
    {
        if (layers[layer].state < 0) GoThroughEntry(layer, 0);
    }

    void GoThroughEntry(int layer, float blend)
    {
        var (layerPlan, visit) = (plan!.layers[layer], layers[layer].visit);
        foreach (var behaviour in layerPlan.behaviours)
        {
            behaviours[behaviour.Place].Entered();
            if (IsOver(layer, visit)) return;
        }
        foreach (var transition in layerPlan.entries)
        {
            if (!Holds(transition)) continue;
            UseTriggers(transition);
            Enter(layer, transition.To, blend, 0);
            return;
        }
        Enter(layer, layerPlan.entry, blend, 0);
    }

    void Enter(int layer, int state, float blend, float time)
    {
        var entered = plan!;
        var visit = layers[layer].visit = ++visits;
        if (!Leave(layer, visit)) return;
        ref var running = ref layers[layer];
        // If another blend is still running, the new one starts from the state that is more visible.
        if (running.before < 0 || running.blended >= running.blendTime / 2) (running.before, running.beforeTime) = (running.state, running.time);
        if (blend <= 0) running.before = -1;
        (running.blended, running.blendTime) = (0, blend);
        (running.state, running.time) = (state, time);
        running.eventsDoneUntil = time * (entered.layers[layer].states[state].Clip?.length ?? 1) - 0.0001f;
        foreach (var behaviour in entered.layers[layer].states[state].Behaviours)
        {
            behaviours[behaviour.Place].Entered();
            if (IsOver(layer, visit)) return;
        }
    }

    bool Leave(int layer, int visit)
    {
        if (layers[layer].state < 0) return true;
        foreach (var behaviour in plan!.layers[layer].states[layers[layer].state].Behaviours)
        {
            behaviours[behaviour.Place].Left();
            if (IsOver(layer, visit)) return false;
        }
        return true;
    }

    void Stop()
    {
        var stopped = plan;
        for (var layer = 0; layer < layers.Length && plan == stopped; layer++) Leave(layer, layers[layer].visit = ++visits);
    }

    bool IsOver(int layer, int visit) => layer >= layers.Length || layers[layer].visit != visit;

    AnimatorMoment MomentOf(int layer, int state, float time) => state < 0 ? default : plan!.layers[layer].states[state].At(time);
}
