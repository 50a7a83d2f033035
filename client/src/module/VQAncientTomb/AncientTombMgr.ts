import { clock } from "../../../../engine/core";
import { storage } from "../../../../engine/host";
import { eCmdType } from "../../../message/commands";
import { ask, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQAncientTombSettingTbl as Settings } from "../../tbl";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { holdPopups } from "../popup/besidePopups";
import { FGFightTomb } from "./FGFightTomb";
import { GO_HOME } from "./rules";

const CHEST_SEEN_MS = 1200;

/** What the tomb's screens ask of the server, and remember between two openings. */
export class AncientTombMgr {
  static get ins(): AncientTombMgr {
    return single(AncientTombMgr);
  }

  /** The place in `magnification` that was chosen last. */
  lastShowMulIndex = 0;
  /** When a great chest has been opened last. */
  private greatChestAt = -Infinity;

  get isStepping(): boolean {
    return isAsking(this, eCmdType.tombEvent);
  }

  enter(layer: number, rate: number): void {
    ask(this, eCmdType.enterTomb, { value: [layer, rate], alone: true });
  }

  open(cell: number): void {
    ask(this, eCmdType.tombEvent, { value: [cell], about: "step" });
  }

  /** The chest is seen open before its content lies over it. */
  openGreatChest(cell: number): void {
    ask(this, eCmdType.tombEvent, { value: [cell], about: "step" }, () => {
      this.greatChestAt = clock.elapsed;
    });
    holdPopups(this, () => this.isStepping || clock.elapsed < this.greatChestAt + CHEST_SEEN_MS);
  }

  fight(cell: number): void {
    VQServerCombatMgr2.ins.begin(new FGFightTomb(cell));
  }

  /** Also after a step that is still on its way. */
  goHome(): void {
    ask(this, eCmdType.tombEvent, { value: [GO_HOME], isLast: true });
  }

  /** Once for each part of the tomb, the way down is shown. */
  descendOnce(): void {
    const stage = stageOf((DC.tombMaxLayer ?? 0) + 1);
    const key = `VQRoyalCemeteryView_${DC.selfVo.username}`;
    if (Number(storage.getItem(key) ?? 0) > stage) return;
    storage.setItem(key, String(stage + 1));
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoyalCemeteryView, {
      args: stage,
      showAni: enumWindowAniType.None,
    });
  }
}

/** Each part of the tomb ends with a layer on which everybody rests. */
export function stageOf(layer: number): number {
  const ends = Settings.node ?? [];
  const stage = ends.findIndex((end) => layer <= end);
  return stage < 0 ? Math.max(ends.length - 1, 0) : stage;
}
