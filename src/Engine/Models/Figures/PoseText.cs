using System.Numerics;

namespace Engine;

/// <summary>
/// Reads poses, and movements (clips) that lead through several poses:
/// <code>
/// pose Stand
///   hips 0 .74 0  weapon .2 .12 .3
/// clip Throw
///   0    from Stand
///   .3   lean -12 twist 60  right .4 .6 -.1     soft
///   .5   lean 20 twist -30  right .2 .3 .6      snap
/// </code>
/// Each line of a clip begins with its time, from 0 to 1. It names only what differs from the pose of the line above. The last word says how the
/// figure moves into the pose: soft, snap (stops suddenly), spring (goes too far and back) or even.
/// </summary>
static class PoseText
{
    public static void Read(string file, string[] lines, Dictionary<string, PoseClip> clips)
    {
        PoseClip? clip = null;
        var pose = new Pose();
        for (var i = 0; i < lines.Length; i++)
        {
            var words = TextLine.Words(lines[i]);
            if (words.Length == 0) continue;
            var line = new TextLine(words, file, i + 1);
            if (words[0] is "pose" or "clip")
            {
                clip = new(line.Word("a name"));
                if (!clips.TryAdd(clip.Name, clip)) throw line.Wrong($"Another pose or clip is already called {clip.Name}.");
                pose = new();
            }
            else if (clip == null) throw line.Wrong("A file begins with a pose or a clip.");
            else clip.Add(ReadKey(ref line, clips, ref pose));
        }
    }

    static PoseKey ReadKey(ref TextLine line, Dictionary<string, PoseClip> clips, ref Pose pose)
    {
        line.Restart();
        var at = line.HasNumber ? line.Number() : 0;
        var ease = PoseEase.Soft;
        while (!line.IsAtEnd)
            switch (line.Word("a word"))
            {
                case "from":
                    var name = line.Word("a pose");
                    pose = clips.TryGetValue(name, out var other) ? other.At(1) : throw line.Wrong($"There is no pose {name} above.");
                    break;
                case "hips": pose.Hips = line.Vector(); break;
                case "lean": pose.Lean = line.Number(); break;
                case "twist": pose.Twist = line.Number(); break;
                case "tilt": pose.Tilt = line.Number(); break;
                case "sway": pose.Sway = line.Number(); break;
                case "look": pose.Look = line.Number(); break;
                case "nod": pose.Nod = line.Number(); break;
                case "slant": pose.Slant = line.Number(); break;
                case "leftfoot": pose.LeftFoot = line.Vector(); break;
                case "rightfoot": pose.RightFoot = line.Vector(); break;
                case "toes": (pose.LeftToes, pose.RightToes) = (line.Number(), line.Number()); break;
                case "walks": pose.Walks = line.Number(); break;
                case "weapon": pose.Weapon = line.Vector(); break;
                case "aim": (pose.WeaponYaw, pose.WeaponPitch, pose.WeaponRoll) = (line.Number(), line.Number(), line.Number()); break;
                case "left": (pose.LeftHand, pose.LeftFree) = (line.Vector(), 1); break;
                case "right": (pose.RightHand, pose.RightFree) = (line.Vector(), 1); break;
                case "holds": (pose.LeftFree, pose.RightFree) = (0, 0); break;
                case "tumble": pose.Tumble = line.Number(); break;
                case "fall": pose.Fall = line.Number(); break;
                case "height": pose.Height = line.Number(); break;
                case "squash": pose.Squash = line.Number(); break;
                case "soft": ease = PoseEase.Soft; break;
                case "snap": ease = PoseEase.Snap; break;
                case "spring": ease = PoseEase.Spring; break;
                case "even": ease = PoseEase.Even; break;
                default: throw line.Wrong("A pose has no such word.");
            }
        return new(at, pose, ease);
    }
}
