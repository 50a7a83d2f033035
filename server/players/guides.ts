/*
 * Fills the player's custom data with guide steps already behind him, taking the last ones from
 * the guide tables. Several entries share the Tessel text, which works because setCustomData
 * merges by key.
 */
import { CustomIndexEm, CustomKey, GuideType } from "../../client/message/enums";
import { VQGuildGuideTbl, VQNoviceGuideTbl } from "../../client/src/tbl";
import type { Player } from "../Player";
import { setCustomData } from "./customData";

/** For sample players: no guide takes them by the hand, and no festival is announced to them. */
export function finishGuides(player: Player): void {
  const lastSteps = new Map<number, number>();
  for (const { guidance_type: type, stepid } of VQNoviceGuideTbl.getAllCfg()) {
    // Keeps the highest step of each type, whatever the order of the rows; Novice is left out
    // because it has its own entry below.
    if (type !== GuideType.Novice) lastSteps.set(type, Math.max(stepid, lastSteps.get(type) ?? 0));
  }
  // Each entry becomes a text of type and step: type 4 with last step 3 gives "4,3".
  const entries = [...lastSteps].map((entry) => entry.join());
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.noviceGuideStepId, -1);
  setCustomData(player, CustomIndexEm.VQOtherGuide, CustomKey.VQOtherGuideRecord, entries);
  setCustomData(player, CustomIndexEm.VQFirstLoseGuide, CustomKey.VQFirstLoseGuide, 1);
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.activityPushes, [0]);
  const steps = VQGuildGuideTbl.getAllCfg().map((row) => [row.guidance_type, row.stepid]);
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.guildGuideSteps, Object.fromEntries(steps));
}
