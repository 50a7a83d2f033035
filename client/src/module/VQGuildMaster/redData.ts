/*
 * Decides for each of the three mastery types whether its dot is lit. The shared base looks for
 * the first unfinished skill of its type and checks guild, role grade and cost; the subclasses
 * supply nothing but the type number. The triggers cover changes in these conditions.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQGuildMasterTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** Lit while a member can pay for the next level of a type's skills, which are learned in order. */
abstract class VQGuildMasterRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.VQ_ROLE_GRADE_CHANGED,
    EventName.ExporeChapterDataMsg,
    EventName.VQ_GUILD_MASTER_REFRESH,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_QUIT_GUILD,
  ];
  /**
   * Subclass fields are set only after the base constructor has run, so it is read no earlier than
   * in a refresh.
   */
  protected abstract readonly type: 1 | 2 | 3;

  override realRefresh(): void {
    this.setCount(VQReddotConst[`guildMasterType${this.type}`], this.canLearn());
  }

  private canLearn(): boolean {
    if (!VQGuildMgr.ins.inGuild) return false;
    const { shipGrade, userGuildMasterData } = DC.selfVo;
    const levelOf = (id: number) =>
      userGuildMasterData.guildMasterLevelList.find((held) => held.guildMasterId === id)?.level ??
      0;
    // Table order decides: with a top of 5 and levels 5, 2 and 0, the second skill is checked,
    // even if the third would cost less.
    const next = VQGuildMasterTbl.getCfgArrByType(this.type).find(
      (row) => levelOf(row.id) < row.maxlevel,
    );
    return !!next && shipGrade >= next.firstlevel && DC.chkItemCostEnough(next.cost, false);
  }
}

export class VQGuildMasterType1RedData extends VQGuildMasterRedData {
  protected readonly type = 1;
}

export class VQGuildMasterType2RedData extends VQGuildMasterRedData {
  protected readonly type = 2;
}

export class VQGuildMasterType3RedData extends VQGuildMasterRedData {
  protected readonly type = 3;
}
