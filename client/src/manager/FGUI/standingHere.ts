import { FGUIManager } from "./FGUIManager";

/**
 * For what leads away once its record has come, as a replay, a visit or a player's card: tells whether the
 * one that comes is the last he has asked for, and he still stands at that window. Elsewhere it would
 * surprise him.
 */
export function standingHere(asked: string): (record: string) => boolean {
  const { topPageName: page } = FGUIManager.ins;
  return (record) => record === asked && FGUIManager.ins.topPageName === page;
}
