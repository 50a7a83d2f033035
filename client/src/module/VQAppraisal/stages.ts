/** The pavilion's panels, one a stage. */
import type { UI } from "../../../../engine";
import type { UI_Stage1 } from "../../../res/ui/VQAppraisal";
import { VQPlayinghouseRewardTbl } from "../../tbl";
import type { VQAppraisalMgr } from "./VQAppraisalMgr";

/** One that draws nothing and counts no time: the view does it. */
export class StagePanel {
  refresh(): void {}
  clearTimer(): void {}
}

export class Stage0 extends StagePanel {}

export class Stage1 extends StagePanel {
  constructor(
    private readonly ui: UI<typeof UI_Stage1>,
    private readonly mgr: VQAppraisalMgr,
  ) {
    super();
  }

  override refresh(): void {
    const { ownVerdict: own, hasHandedIn } = this.mgr;
    const words = own && VQPlayinghouseRewardTbl.getCfg(own.cfgId)?.describe;
    // The phone's clock may be ahead of the master by a moment.
    this.ui.m_desc.text = words
      ? `云娘说你那件：${words}`
      : hasHandedIn
        ? "你那件还在云娘手里"
        : "下回别空着手来";
  }
}

export class Stage2 extends StagePanel {}

export class Stage3 extends StagePanel {}
