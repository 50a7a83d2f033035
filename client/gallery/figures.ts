/*
 * Builds the gallery pages of animated figures: people, creatures and bosses. Each page turns
 * lists of names into skin paths and hands them to `figures`, which makes one exhibit per skin.
 * The exhibits of a page share one chosen move through a closure, and the chooser changes it for
 * all of them.
 */
import { bosses } from "../../art/creatures/bosses";
import { kinds } from "../../art/creatures/kinds";
import { motions } from "../../art/people/motions";
import { findNodes, holder, type Make, Skeleton } from "../../engine";
import { comboBox } from "../res/ui/VQCommon";
import { showFigure } from "./samples";
import { type Exhibit, shelves } from "./shelves";

/**
 * Each motion comes in two forms, so a name `x` gives `x_a` and `x_b`. The chooser's index points
 * into this same list.
 */
const MOVES = Object.keys(motions).flatMap((name) => [`${name}_a`, `${name}_b`]);
const CLOTHES = ["探宝短衫", "青布褂", "长袍", "锦绣袍", "狐裘", "蓑衣", "铁甲"];
const PEOPLE = [
  "柳青",
  "石敢",
  "老秦",
  "小鱼",
  "铁心",
  "云娘",
  "木生",
  "阿九",
  "顾三",
  "阿福",
  "货郎商人",
  "守卫",
];
const DOGS = ["normal", "dirty", "ill", "hungry"];

/** Sections of skins, which all do the move that is chosen at the upper right. */
function figures(
  sections: Record<string, string[]>,
  width: number,
  height: number,
  scale = 1,
): Make {
  let move = MOVES[0];
  const exhibit = (skin: string): Exhibit => ({
    label: skin,
    width,
    // Reads `move` when the stand is set up, so a figure built after a choice starts with the
    // chosen move.
    declare: () => holder({ width, height }).setup((stand) => showFigure(stand, skin, move, scale)),
  });
  const chooser = comboBox(MOVES, { right: 20, top: 12, width: 440 }).setup((box) =>
    box.onChanged(null, () => {
      // Stored for figures still to be built; the loop below then switches those that already
      // stand.
      move = MOVES[box.selectedIndex];
      for (const node of findNodes(() => true)) if (node instanceof Skeleton) node.play(move, true);
    }),
  );
  const exhibits = Object.entries(sections).map(([title, skins]) => [title, skins.map(exhibit)]);
  return shelves(Object.fromEntries(exhibits), true, { chooser });
}

export const peoplePage = (): Make =>
  figures(
    {
      Hero: CLOTHES.flatMap((clothes) => [`hero/1/${clothes}`, `hero/2/${clothes}`]),
      Dog: DOGS.map((state) => `dog/${state}`),
      People: PEOPLE.map((name) => `person/${name}`),
    },
    336,
    330,
  );

export function creaturesPage(): Make {
  const forms = ["pet/1", "pet/2", "pet/3", "monster"];
  // Every kind is shown in all four forms, with the forms of one kind side by side.
  return figures(
    { Creatures: kinds.flatMap(([[kind]]) => forms.map((form) => `${form}/${kind}`)) },
    248,
    280,
  );
}

export const bossesPage = (): Make =>
  figures({ Bosses: bosses.map(([[kind]]) => `boss/${kind}`) }, 512, 460, 0.8);
