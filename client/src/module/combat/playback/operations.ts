/** All that battle worlds and battle screens may ask of the playback. */
export { ActorType } from "../../../../message/enums";
export { getActorName } from "../../../utils/VQViewUtils/heroRecords";
export { isSimulating } from "./actions";
export {
  createActors,
  destroyActors,
  fadeOutAndDestroyActors,
  findActor,
  getHeroActor,
  getHeroSoulActor,
  isActorAlive,
  setActorAndVFXVisible,
  setActorByUnitInitInfo,
  setActorsPowers,
  setActorsPowersFromParams,
  skipEntrance,
} from "./actors";
export * from "./banners";
export { debugDraw } from "./debugDraw";
export * from "./hpBars";
export * from "./player";
export { floatText } from "./popups";
export type { Actor, ActorBuff, CombatLayers, CombatPlayer } from "./records";
export { createCombatFloatLayer, initStage, peekActorFromScreen, resetPlayerZoom } from "./scenery";
export { destroyShields } from "./shields";
export { getPlayerTimeScale } from "./time";
export {
  anyBigSkillCanCast,
  energyAfterTurn,
  getLastTurn,
  getLogicRound,
  getRound,
  getRound1,
  isBigSkillCanCast,
  isCombatPlayerHasTurnData,
  pushCombatPlayerTurns,
  seekCombatPlayerTurns,
  setCombatPlayerTurns,
  skipCombatPlayerTurns,
  trimCombatPlayerTurns,
} from "./turns";
