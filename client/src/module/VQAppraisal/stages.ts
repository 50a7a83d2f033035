/** The pavilion's panels, one a stage. */
import type { UI } from "../../../../engine";
import type { UI_Stage1, UI_Stage3 } from "../../../res/ui/VQAppraisal";
import { VQPlayinghouseRewardTbl } from "../../tbl";
import type { VQAppraisalMgr } from "./VQAppraisalMgr";

export interface StagePanel {
  refresh(): void;
  clearTimer(): void;
}

export class Stage0 implements StagePanel {
  refresh(): void {}
  clearTimer(): void {}
}

export class Stage1 implements StagePanel {
  constructor(
    private readonly ui: UI<typeof UI_Stage1>,
    private readonly mgr: VQAppraisalMgr,
  ) {}

  refresh(): void {
    const own = this.mgr.ownVerdict;
    const words = own && VQPlayinghouseRewardTbl.getCfg(own.cfgId)?.describe;
    this.ui.m_desc.text = words ? `云娘说你那件：${words}` : "下一轮别空着手来";
  }

  clearTimer(): void {}
}

/** The view counts its time. */
export class Stage2 implements StagePanel {
  refresh(): void {}
  clearTimer(): void {}
}

/** The view sets its pages. */
export class Stage3 implements StagePanel {
  constructor(readonly ui: UI<typeof UI_Stage3>) {}

  refresh(): void {}
  clearTimer(): void {}
}
