import { type Land, landNames } from "../../../art/scenes/lands";
import { depthLamp, gateBox, lampBox, landGate } from "../../../art/scenes/places/lampGate";
import { teamTerrace, terraceBox } from "../../../art/scenes/places/teamTerrace";
import { roadMap } from "../../../art/scenes/places/teamRoads";
import { CARD, cardBack, teamRoads } from "../../../art/scenes/places/teamRun";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address } from "./address";
import { placed } from "./drawings";

/** "terrace-<land>": the platforms of a team. */
export function terracePicture({ name }: Address): Drawing {
  const land = landNames.find((one) => name.endsWith(one)) ?? ("tomb" satisfies Land);
  return {
    ...placed(`team terrace ${land}`, terraceBox, () => teamTerrace(land)),
    finest: 0.75,
  };
}

/** "lamp-<depth>": the lamp of a dungeon, 0 a dark one; "gate": the frame around a land. */
export function gatePicture({ name }: Address): Drawing {
  const [, depth] = /^lamp-(\d)/.exec(name) ?? [];
  return depth
    ? placed(`team ${name}`, lampBox, () => depthLamp(Number(depth)))
    : placed("team land gate", gateBox, landGate);
}

/** "card-back"; or "roads-<land>-4-1_3-tall": a map of four waves with forks after the first and the third. */
export function runPicture({ name }: Address): Drawing {
  const [kind, land, waves, forks = "", shape] = name.split("-");
  if (kind === "card") return placed("team card", CARD, cardBack);
  const plan = {
    waves: Number(waves),
    forks: forks.split("_").filter(Boolean).map(Number),
    isTall: shape === "tall",
  };
  const { width, height } = roadMap(plan);
  const drawn = landNames.find((one) => one === land) ?? ("tomb" satisfies Land);
  return placed(`team ${name}`, [0, 0, width, height], () => teamRoads(drawn, plan));
}
