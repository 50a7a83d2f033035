import { enumInvZ7Z8Str, PopupType, RewardSendType } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQArtifactTbl } from "../../tbl";
import { PopupCtrl } from "../popup/PopupCtrl";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import type { TipsDataBase } from "../Tips/TipsDataBase";
import { PetMgr } from "../VQPet/PetMgr";
import type { GetNewFrom } from "./GetNewFrom";

/**
 * Queues a showcase for each pet that deserves one, each artifact and each collectible; how many.
 * A kind that nobody can show is passed over, so that the caller shows it in its own way.
 */
export function startShowcases(inv: InventoryAddGS2C, from: GetNewFrom): number {
  const { VQGetPet, VQGetArtifact, CollectionGetNew } = PopupType;
  const tips = FGUITipsManager.ins;
  const shown = <T>(type: PopupType, gains: T[]) => (PopupCtrl.ins.canShow(type) ? gains : []);
  // What the exploration comes upon stays below his windows; quick exploration is one of them.
  const isBurst = inv.reward_send === RewardSendType.dabao;
  const isLoot = isBurst || inv.z7z8Str === enumInvZ7Z8Str.drop;
  const isAutoOpen = isLoot && !E.ins.hasListener(EventName.VQ_FAST_BOOM_SPENT);
  let started = 0;
  // The queue keeps a copy, so the pooled record serves for the next one.
  const start = <R extends TipsDataBase>(type: PopupType, record: R, fields: Partial<R>) => {
    E.ins.event(EventName.START_POPUP, [type, Object.assign(record, fields, { isAutoOpen })]);
    record.isAutoOpen = false;
    started++;
  };

  for (const newPetInfo of shown(VQGetPet, inv.deputyArr)) {
    if (PetMgr.isNeedShowSpecial(newPetInfo.cfgId))
      start(VQGetPet, tips.getData(EventName.PET_GET_NEW), { newPetInfo, from });
  }
  for (const { id, num, oldScore } of shown(VQGetArtifact, inv.artifactArr)) {
    if ((num > 0 || oldScore > -1) && VQArtifactTbl.getCfg(id))
      start(VQGetArtifact, tips.getData(EventName.VQ_GET_NEW_ARTIFACT), { id, from });
  }
  for (const { id } of shown(CollectionGetNew, inv.collectionArr))
    start(CollectionGetNew, tips.getData(EventName.VQ_COLLECTION_GET_NEW), { id, from });
  return started;
}
