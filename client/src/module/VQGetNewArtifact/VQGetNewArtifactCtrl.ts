import { timer } from "../../../../engine";
import { ArtifactType, PopupType } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQArtifactTbl } from "../../tbl";
import { PopupCtrl } from "../popup/PopupCtrl";
import { PopupExecutor } from "../popup/PopupExecutor";
import type { VQGetNewArtifactData } from "../Tips/records/gains";
import { isWaiting } from "../VQAntique/rules";
import { GetNewFrom } from "../VQFly/GetNewFrom";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";

/** Presents an artifact that has just been found, or still waits for the player's eye. */
export class VQGetNewArtifactCtrl extends PopupExecutor<VQGetNewArtifactData> {
  static get ins(): VQGetNewArtifactCtrl {
    return single(VQGetNewArtifactCtrl);
  }

  /** The artifacts whose popups are in the queue. */
  private readonly queued = new Set<number>();

  constructor() {
    super(PopupType.VQGetArtifact);
    E.ins
      .on(EventName.START_POPUP, this, (type: PopupType, record: unknown) => {
        if (type === PopupType.VQGetArtifact) this.queued.add((record as VQGetNewArtifactData).id);
      })
      .on(EventName.INVENTORY_ADD_GS2C, this, this.onGain);
  }

  /** He leaves one under its dust: the others that came up with it wait on their shelves too. */
  putOff(): void {
    const popups = PopupCtrl.ins.getQueue(PopupType.VQGetArtifact)?.executorArr ?? [];
    for (const { data } of popups.splice(0)) {
      const { id } = data as VQGetNewArtifactData;
      if (VQArtifactTbl.getCfg(id)?.type === ArtifactType.Normal) this.queued.delete(id);
      else popups.push({ type: PopupType.VQGetArtifact, data });
    }
  }

  protected show(record: VQGetNewArtifactData): void {
    this.queued.delete(record.id);
    const piece = DC.selfVo.vq_artifact.artifactArr[record.id];
    // The player may have been to his shelves in the meantime.
    if (!VQArtifactTbl.getCfg(record.id) || !piece || !isWaiting(piece)) return this.finish();
    record.show();
  }

  /** Whoever brings finds of his own has queued them within the same frame. */
  private onGain({ artifactArr, z7z8Str, reward_send }: InventoryAddGS2C): void {
    const finds = artifactArr.map(({ id, num }) => ({ id, num }));
    if (finds.length === 0) return;
    timer.frameOnce(1, finds, () => {
      const unseen = finds.filter(({ id }) => !this.queued.has(id));
      const inv = { artifactArr: unseen, z7z8Str, reward_send } as never;
      VQFlyMgr.inst.showSpecialItem(inv, GetNewFrom.LotteryMsg);
    });
  }
}
