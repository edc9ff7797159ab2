using System.Numerics;

namespace Engine;

/// <summary>Pointers and keys. Posted events take effect at the start of the next frame.</summary>
public static class Input
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly List<PointerEvent> postedPointers = [];
        public readonly List<KeyEvent> postedKeys = [];
        public readonly List<PointerEvent> pointers = [];
        public readonly List<KeyEvent> keys = [];
        public readonly List<HeldPointer> held = [];
        public readonly HashSet<Key> down = [];
        public string postedText = "";
        public string text = "";
        public string clipboard = "";
        public TextInput? writer;
        public Func<Key, string> letters = static key => $"{key}";
        public bool isMultitouch = true;
        public Vector2 position;

        public State() => GameProcess.Current.On(FrameStep.Input, Take);

        void Take()
        {
            pointers.Clear();
            keys.Clear();
            foreach (var pointer in postedPointers)
            {
                if (!isMultitouch && held.Count > 0 && held[0].Pointer != pointer.Pointer) continue;
                pointers.Add(pointer);
                Follow(pointer);
            }
            keys.AddRange(postedKeys);
            text = postedText;
            postedPointers.Clear();
            postedKeys.Clear();
            postedText = "";
            foreach (var key in keys)
                if (key.IsDown) down.Add(key.Key);
                else down.Remove(key.Key);
        }

        void Follow(in PointerEvent pointer)
        {
            if (pointer.Pointer == PointerEvent.Mouse || held.Count == 0) position = pointer.Position;
            var number = pointer.Pointer;
            var index = held.FindIndex(one => one.Pointer == number);
            if (pointer.Phase == PointerPhase.Down && index < 0) held.Add(new(number, pointer.Position, pointer.Position));
            else if (index >= 0 && pointer.Phase is PointerPhase.Up or PointerPhase.Cancel) held.RemoveAt(index);
            else if (index >= 0) held[index] = held[index] with { Position = pointer.Position };
        }
    }

    /// <summary>The pointer events of this frame.</summary>
    public static IReadOnlyList<PointerEvent> Pointers => state.Value.pointers;

    /// <summary>The key events of this frame.</summary>
    public static IReadOnlyList<KeyEvent> Keys => state.Value.keys;

    /// <summary>The text that the player typed in this frame.</summary>
    public static string Text => state.Value.text;

    public static IReadOnlyList<HeldPointer> Held => state.Value.held;

    public static Vector2 Position => state.Value.position;

    /// <summary>If false, only the first finger counts.</summary>
    public static bool IsMultitouch
    {
        get => state.Value.isMultitouch;
        set => state.Value.isMultitouch = value;
    }

    /// <summary>Returns the letter that the player's keyboard shows on a key.</summary>
    public static Func<Key, string> Letters
    {
        get => state.Value.letters;
        set => state.Value.letters = value;
    }

    public static string Clipboard
    {
        get => state.Value.clipboard;
        set => state.Value.clipboard = value;
    }

    /// <summary>The field that gets the typed text.</summary>
    public static TextInput? Writer
    {
        get => state.Value.writer;
        internal set => state.Value.writer = value;
    }

    public static bool WantsText => Writer != null;

    public static bool IsDown(Key key) => state.Value.down.Contains(key);

    public static bool WentDown(Key key)
    {
        foreach (var one in Keys)
            if (one.Key == key && one.IsDown && !one.IsRepeat) return true;
        return false;
    }

    /// <summary>Whether a mouse button or a finger went down in this frame. A quick tap may have ended already.</summary>
    public static bool WasPressed
    {
        get
        {
            foreach (var pointer in Pointers)
                if (pointer.Phase == PointerPhase.Down) return true;
            return false;
        }
    }

    public static void Post(in PointerEvent pointer)
    {
        var posted = state.Value.postedPointers;
        // A mouse may report hundreds of movements in a frame. Only the last one matters.
        if (pointer.Phase == PointerPhase.Move && posted is [.., { Phase: PointerPhase.Move } last] && last.Pointer == pointer.Pointer)
            posted[^1] = pointer;
        else posted.Add(pointer);
    }

    public static void Post(in KeyEvent key) => state.Value.postedKeys.Add(key);

    public static void PostText(string typed) => state.Value.postedText += typed;

    /// <summary>Releases all held pointers and keys, for example when the window loses its focus.</summary>
    public static void ReleaseAll()
    {
        foreach (var pointer in Held) Post(new PointerEvent(PointerPhase.Cancel, pointer.Pointer, pointer.Position));
        foreach (var key in state.Value.down) Post(new KeyEvent(key, IsDown: false));
    }
}

public readonly record struct HeldPointer(int Pointer, Vector2 Position, Vector2 PressedAt);
