import { VQModelGuideGuildType } from "../../../message/enums";
import { SLGArmyMgr } from "../VQGuildWorld/mgr/SLGArmyMgr";
import { VQGuideGuild } from "./VQGuideGuild";

/** The first look at the guild's map: a few words, and the way to the own tent. */
export class VQGuideStarGuild extends VQGuideGuild {
  constructor() {
    super(VQModelGuideGuildType.Start);
  }

  onStartGuild(): void {
    // His tent falls into place when he has agreed to it.
    SLGArmyMgr.ins.hideOrShowSelf(true);
    const row = this.getCurConfig();
    if (row?.event) this.point(row);
    else if (row) this.talk(row.add_dialog_id[0], () => this.finish(row));
  }
}
