import { dog } from "../../../art/people/dog";
import { dogMotions } from "../../../art/people/dogMotions";
import type { Mood } from "../../../art/people/face";
import { heroLook, type Look } from "../../../art/people/look";
import { motions } from "../../../art/people/motions";
import { personFrom } from "../../../art/people/person";
import { posed } from "../../../art/people/pose";
import { at, type Box, hash } from "../../../art/svg";
import { letter } from "../../../art/things/letter";
import { type Smiley, smiley, smileys } from "../../../art/things/smileys";
import type { Drawing, Frames } from "../../../engine/res/drawing";
import { type Address, matching } from "./address";
import { framed, placed } from "./drawings";
import { numbered } from "./puppets";

const FRAME_MS = 120;
/** The chat lets its lines reach over the upper 60 and the lower 50 of it, so those stay empty. */
const BOX: Box = [-128, -212, 256, 256];

type Act = [
  motion: keyof typeof motions,
  from: number,
  to: number,
  mood?: Mood,
  holds?: Look["weapon"],
];

/** What is acted for a name: a stretch of a motion, in seconds. */
const acts: [RegExp, Act][] = [
  [/点头|抱拳/, ["claw_fall", 0.72, 1.3, "glad"]],
  [/歪头|探头/, ["idle3", 0.3, 1.9, "startled"]],
  [/打滚/, ["claw_fall", 0.2, 0.9]],
  [/睡|晚安/, ["idle5", 0, 3.2, "calm", "lantern"]],
  [/叼灯/, ["run", 0, 0.52]],
  [/大笑/, ["run", 0, 0.52, "glad"]],
  [/茶/, ["idle4", 2.4, 3.2, "calm"]],
  [/汗|泪/, ["behit", 0, 0.42, "startled"]],
  [/勺|锣/, ["attack_1", 0.1, 0.7, "stern", "spade"]],
  [/花/, ["attack_spell", 0.2, 1.1, "glad", "fan"]],
];

const greeting: Act = ["idle2", 0.4, 1.6, "glad"];

/** A small face, or for an atlas four frames of the dog or the hero acting what the name says. */
export function emoji({ path, name }: Address): Drawing | Frames {
  if (path.endsWith(".json")) return sticker(name);
  const all = Object.keys(smileys) as Smiley[];
  const chosen = all.find((one) => one === name) ?? all[hash(name) % all.length];
  return framed(`smiley ${chosen}`, 73, 59, () => smiley(chosen));
}

function sticker(name: string): Frames {
  const [motion, from, to, mood, weapon] = matching(name, acts) ?? greeting;
  const isDog = name.startsWith("小黄");
  const draw = (frame: number): string => {
    const seconds = from + ((to - from) * frame) / 4;
    const hero = heroLook(hash(name) % 2 ? "female" : "male", { weapon });
    const figure = isDog
      ? posed(dog().front, dogMotions[motion], seconds)
      : posed(personFrom("front", hero, mood), motions[motion], seconds);
    return at(isDog ? -16 : -36, -16, figure, { scale: isDog ? 0.68 : 0.42 }) + caption(name);
  };
  return {
    intervalMs: FRAME_MS,
    frames: numbered(0, 3, (i) => ({
      picture: placed(`sticker ${name} ${i}`, BOX, () => draw(i)),
    })),
  };
}

/** The name from top to bottom, beside the figure. */
function caption(name: string): string {
  const letters = [...name.replace(/^小黄|[^\p{L}\p{N}]/gu, "")].slice(0, 4);
  const size = Math.min(52, 136 / letters.length);
  const column = letters.map((one, i) =>
    letter(one, (i - (letters.length - 1) / 2) * size, size, "#FFFDF2", "#8F4B08"),
  );
  return at(94, -79, column.join(""));
}
