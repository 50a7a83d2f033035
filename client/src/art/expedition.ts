import { dailyLevelStages } from "../../../art/scenes/places/dailyLevels";
import { STAGE } from "../../../art/scenes/places/idling";
import * as games from "../../../art/things/dice";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { title } from "./ornaments";

/** "dice1" to "dice12": so many squares are walked. */
export const dicePicture = ({ name }: Address): Drawing =>
  placed(`expedition ${name}`, games.diceBox, () => games.dice(numberIn(name)));

/** The works of the locks: "dial" and the half of its open part in degrees, "hand", "lock", "lockOpen", "cabinet". */
export function lockPicture({ name }: Address): Drawing {
  const key = `lock ${name}`;
  if (name.startsWith("dial")) return placed(key, games.dialBox, () => games.dial(numberIn(name)));
  if (name === "hand") return placed(key, games.handBox, games.hand);
  if (name === "cabinet") return placed(key, games.cabinetBox, games.cabinet);
  return placed(key, games.padlockBox, () => games.padlock(name === "lockOpen"));
}

/** "dynamic/VQDailyLevel/": the place of a kind of levels by its name, and "title_" with its name on a band. */
export function dailyLevelPicture(address: Address): Drawing {
  const { name } = address;
  if (name.startsWith("title_")) return title({ ...address, name: name.slice("title_".length) });
  const draw = dailyLevelStages[name] ?? Object.values(dailyLevelStages)[0];
  return placed(`daily level ${name}`, STAGE, draw);
}
