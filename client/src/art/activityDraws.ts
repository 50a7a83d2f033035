/*
 * Finds the drawing for an activity's draw by its parsed address: the innermost folder chooses the
 * place, the file name chooses what stands in it. Both look up a table of drawing functions and
 * hand the one they find to `placed`. A folder without a row still gets a festival place, but
 * furniture without a row gives undefined.
 */
import * as stages from "../../../art/scenes/places/drawStages";
import { cartMine, crystalMine } from "../../../art/scenes/places/mines";
import { screen } from "../../../art/scenes/places/scenery";
import { storyInn } from "../../../art/scenes/places/stories";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

const DESIGN_HEIGHT = 2160;
/** As other places: two pixels to a phone's point. */
const FINEST = 0.75;

/** The others stand in the land of their head picture. */
const places: Record<string, (() => string) | undefined> = {
  地窖宝箱: stages.chestCellar,
  水晶矿: crystalMine,
  奇迹矿车: cartMine,
  茶馆谜局: storyInn,
  // Needs a row because its festival place has another name than the folder.
  奇迹塔: () => stages.festivalPlace("奇迹塔前"),
};

/** The place of an activity's draw, by the activity's art folder. */
export function drawPlace({ folders }: Address): Drawing {
  // An address without folders gives an empty name, which also ends at the festival place.
  const name = folders.at(-1) ?? "";
  const draw = places[name] ?? (() => stages.festivalPlace(name));
  return {
    ...placed(`draw place ${name}`, screen, draw),
    size: [screen[2], DESIGN_HEIGHT],
    finest: FINEST,
  };
}

/** What stands in it: `dynamic/activityDraw/<name>.png`. */
export function drawFurniture({ name }: Address): Drawing | undefined {
  // Comes before the table, since the number is part of the name: "floor3" asks for light 3, a
  // bare "floor" for light 1.
  if (name.startsWith("floor"))
    return {
      ...placed(name, stages.floorBox, () => stages.floorLight(numberIn(name))),
      soft: true,
    };
  const piece = furniture[name];
  return piece && placed(`activity draw ${name}`, ...piece);
}

const furniture: Record<string, readonly [box: typeof screen, draw: () => string] | undefined> = {
  board: [stages.boardBox, stages.cardBoard],
  cardClosed: [stages.cardBox, () => stages.card(false)],
  cardOpen: [stages.cardBox, () => stages.card(true)],
  track: [stages.trackBox, stages.wishTrack],
  disc: [stages.discBox, stages.wishDisc],
  tower: [stages.towerBox, stages.lotteryTower],
  road: [stages.roadBox, stages.treasureRoad],
  relics: [stages.relicBox, stages.relicFloor],
};
