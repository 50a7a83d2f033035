/*
 * Plays a trial fight from an opening message that the server has already sent. The config id
 * splits it into two kinds: an id with a row in VQQinLingTbl is an exam, any other a room's fight,
 * and world options, title and outcome follow from that. At the end showEnd builds the title by
 * comparing the manager's record with a copy taken at construction, and then settles, which for a
 * won room fight makes the manager end its session.
 */
import { eTeamtype, FightStep, SoundEnum } from "../../../message/enums";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQMainLevelTbl, VQQinLingSettingTbl, VQQinLingTbl } from "../../tbl";
import { showFightSettlement } from "../combat/fightFlow";
import { harmTitle } from "../combat/FightSettlementData";
import { FGFight } from "../combat/manager/FGFight";
import type { FightMessage } from "../combat/manager/FightLine";
import type { FightReply } from "../combat/manager/fightReplies";
import { type ServerWorldOptions, WorldFlags } from "../combat/world/BattleWorld";
import { WorldFightSign } from "../combat/WorldFightSign";
import type { LinePlayer, TeamBossData } from "../VQBattle/CombatHeader";
import { VQQinLingMgr } from "./VQQinLingMgr";

const SKIP_ROUND = 2;
const HALL = "battle-tomb";

/** A fight that the server has opened: with the examiner alone, or with a vault's boss for both of a room. */
export class FGFightQinLing extends FGFight {
  readonly type = eTeamtype.qinlingTrial;

  /**
   * A shallow copy, since the manager changes the counters of its record in place; a mere
   * reference would make the differences in the titles 0. Without a record the copy is empty, and
   * the titles fall back to their defaults.
   */
  private readonly before = { ...VQQinLingMgr.ins.info };

  constructor(private readonly opening: FightMessage) {
    super(opening.value2[2] ?? 0, opening.value1[3] ?? "");
  }

  private get isExam(): boolean {
    return VQQinLingTbl.getCfg(this.cfgID) !== undefined;
  }

  /** The host goes in first, and his friend once he can do no more. */
  private get team(): LinePlayer[] | undefined {
    return VQQinLingMgr.ins.session.team?.teamMembers.map((one) => ({ ...one, lv: 0 }));
  }

  protected worldOptions(): ServerWorldOptions {
    const level = VQMainLevelTbl.getCfg(this.cfgID);
    const name = VQQinLingTbl.getCfg(this.cfgID)?.name ?? level?.name ?? "";
    return {
      fightSign: WorldFightSign.TeamBoss,
      bgURL: level?.battleBg ?? HALL,
      skipRound: SKIP_ROUND,
      // Both see the same fight, so nobody steers it.
      flags: this.isExam ? undefined : WorldFlags.CantCast | WorldFlags.HighLightAutoCast,
      roundMax: VQQinLingSettingTbl.battleRound,
      userdata: {
        cfg: { name },
        maxScore: this.isExam ? VQQinLingMgr.ins.info?.bestDamage : 0,
        team: this.isExam ? undefined : this.team,
      } satisfies TeamBossData,
    };
  }

  protected override ask(...[step, inputs, answer]: Parameters<FGFight["ask"]>): void {
    // The opening is at hand, so this step is answered from it at once; the other steps go the
    // base class's way.
    if (step === FightStep.Open) answer(this.decode(this.opening));
    else super.ask(step, inputs, answer);
  }

  /** The examiner only counts: nobody loses to him. */
  protected override showEnd(msg: FightReply): void {
    const isWin = this.isExam || Boolean(msg.isWin);
    if (isWin) SoundUtils.ins.playSoundById(SoundEnum.VQ_GET_REWARD_SOUND);
    const title = this.isExam ? this.examTitle() : this.helpTitle();
    showFightSettlement({ ...this.settle(msg), isWin, title, endCallback: () => this.leave(msg) });
  }

  private examTitle(): string | undefined {
    // With 500 accumulated before the fight and 800 now, the harm is 300. A best damage of 0 is
    // passed on as undefined, like a missing one.
    const { accumDamage = 0, bestDamage } = this.before;
    const harm = (VQQinLingMgr.ins.info?.accumDamage ?? 0) - accumDamage;
    return harmTitle(harm, bestDamage || undefined);
  }

  /** Only the first helps of a round are thanked for; all count. */
  private helpTitle(): string | undefined {
    const { assistCount = 0, helpCount = 0 } = this.before;
    const score = (VQQinLingMgr.ins.info?.assistCount ?? 0) - assistCount;
    if (score <= 0) return undefined;
    // helpCount is the one from before this fight: with a limit of 3, a player who had helped
    // twice is still thanked, and one who had helped three times reads the added note.
    const isThanked = helpCount < (VQQinLingSettingTbl.helpTime_number ?? 0);
    return `助战 +${score}分${isThanked ? "" : "，这一轮的谢礼领完了"}`;
  }

  protected override settle(msg: FightReply): ReturnType<FGFight["settle"]> {
    // This ends the session and asks for a new record, so showEnd has its title ready before it
    // calls here.
    if (msg.isWin && !this.isExam) VQQinLingMgr.ins.onTeamFightWon();
    return super.settle(msg);
  }
}
