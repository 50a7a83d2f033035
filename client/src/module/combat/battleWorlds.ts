/** Simulation, playback and the worlds that join them: fetched by `prefetchFight`, or for the first fight. */
import { ActorType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import "./playback";
import { preparePetFigure } from "./playback/actorMakers";
import { createLevelFight } from "./world/levelFight";

export * from "./server-world";
export * from "./world/localWorlds";

/** Sets up the player's next level and drops it: the tables have their indexes then, his pets their figures. */
export function* rehearsingFight(): Generator<void> {
  const { blue } = createLevelFight(DC.selfVo.playerData.mainLevelId, DC.selfVo, 0);
  for (const record of blue) {
    yield;
    if (record.type === ActorType.Pet) preparePetFigure(record);
  }
}
