import { close } from "../../../art/scenes/picture";
import { place, placeBoxes, placeNames } from "../../../art/scenes/places";
import { podiumBox } from "../../../art/scenes/places/rankingHall";
import { boardwalk, hazyEnds, hazyGround, screen } from "../../../art/scenes/places/scenery";
import { ink, rect } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, matching } from "./address";
import { nested, placed } from "./drawings";

const DESIGN_HEIGHT = 2160;
/** Two pixels to a phone's point. At three, a place took longer to paint than its whole window. */
const FINEST = 0.75;

/** Where the landmark of a place stands, if not as high as those of the lands. */
const SITE_TOPS: Record<string, number | undefined> = {
  "story-pass": 560,
  "story-harbour": 640,
  "story-tomb": 620,
  "worm-hollow": 610,
  "view-sky": 190,
  "ruin-court": 600,
  "shouting-river": 560,
  bg_mirage1: 400,
};

/** Rooms that follow one another: the haze between them, and what their fronts lack. */
const ROOMS: Record<string, { haze: string; isDark?: true; hasFloor?: true } | undefined> = {
  "story-harbour": { haze: "#1C5468", isDark: true },
  "story-inn": { haze: "#7A4E30", isDark: true },
  "story-pass": { haze: "#574B73", isDark: true },
  "story-tomb": { haze: "#33485C", isDark: true, hasFloor: true },
  "view-sky": { haze: "#B9D7EE" },
};

/** Places for names that are not those of a place. */
const kindred: [RegExp, string][] = [
  [/VQRank\/bg/, "ranking-hall"],
  [/hq_hhb/, "soul-blue"],
  [/hq_hhh/, "soul-red"],
  [/hq_hhf/, "soul-green"],
  [/nanlingxuyingb/, "festival-nanlingxuying"],
  [/bg_petTower1/, "pagoda-hall"],
  [/bg_lb1/, "weapon-hall"],
  [/roleTalentBg1/, "element-1"],
  [/roleTalentBg2/, "element-2"],
  [/roleTalentBg3/, "element-3"],
  [/roleTalentBg/, "element-0"],
  [/bg_petTower/, "pagoda-sky"],
  [/mythicalAnimalsBT/, "lion-sky"],
  [/mythicalAnimals/, "lion-shrine"],
  [/fashion\/雪裘/, "view-snow"],
  [/fashion\/铜甲/, "arena-venue"],
  [/fashion\/灯会/, "lantern-river"],
  [/fashion\//, "view-bamboo"],
  [/huanle|lvup|reward/i, "reward"],
  [/turntable/i, "fair"],
  [/shop_night/, "shop-night"],
  [/shop_tower/, "tower-sky"],
  [/shop_/, "shop-counter"],
  [/VQAuction/, "auction-hall"],
  [/gacha|招灵|寻宝/i, "summoning"],
  [/zhibaobg/, "treasure-niche"],
  [/guild|团/i, "guild-hall"],
  [/dog|小黄/i, "dog-home"],
];

/** A whole screen, with a margin above and below for longer phones. */
export function background({ path, folders, name }: Address): Drawing {
  const land = /^map_(\w+)$/.exec(folders.at(-1) ?? "")?.[1];
  const asked = land
    ? `chapter-${land}`
    : name.replace(/^bg_id_/, "terrace-").replace(/^bg_vault_/, "vault-");
  const chosen = placeNames.includes(asked) ? asked : (matching(path, kindred) ?? path);
  const box = placeBoxes[chosen] ?? screen;
  const isSolid = box === screen;
  const room = folders.includes("VQRelicsExplore") ? ROOMS[chosen] : undefined;
  return {
    key: `${room ? "room" : "place"} ${chosen}`,
    box,
    soft: chosen === "reward", // a dim wall behind rays
    size: [box[2], box === screen ? DESIGN_HEIGHT : box[3]],
    finest: FINEST,
    isSolid,
    svg() {
      const shown = place(chosen);
      // Between sky and hills, or where two halves meet, a hair's breadth may be free.
      if (isSolid) shown.drawing = rect(...box, 0, ink) + shown.drawing;
      if (!room) return close(shown);
      const { haze, isDark, hasFloor } = room;
      const ground = (isDark ? hazyGround(haze) : "") + (hasFloor ? "" : boardwalk());
      return close({ ...shown, drawing: shown.drawing + ground + hazyEnds(haze) });
    },
  };
}

/** The band of a place in which its landmark stands. */
export const skyline = ({ name }: Address): Drawing =>
  placed(`skyline ${name}`, [0, 300, 1080, 342], () => nested(close(place(name)), screen));

/** What the gate of a team's land shows of it: "land-river". */
export const landBehindGate = ({ name }: Address): Drawing =>
  placed(name, [0, 196, 1080, 268], () =>
    nested(close(place(name.replace("land", "view"))), screen),
  );

/** The band of a relic site by which it is known in the list. */
export const sitePicture = ({ name }: Address): Drawing =>
  placed(`site ${name}`, [0, SITE_TOPS[name] ?? 300, 1080, 342], () =>
    nested(close(place(name)), screen),
  );

/** What one sees of a relic site that is open, or of a guild's activity: the landmark with what lies about it. */
export const siteSight = ({ name }: Address): Drawing =>
  placed(`sight ${name}`, [0, (SITE_TOPS[name] ?? 300) - 240, 1080, 840], () =>
    nested(close(place(name)), screen),
  );

/** The steps of the first three. The rest of that screen is paper. */
export const podiumPicture = (): Drawing => ({
  ...placed("ranking podium", podiumBox, () => nested(close(place("ranking-podium")), screen)),
  finest: FINEST,
});
