import { releaseOwner } from "../../../../engine";
import { CustomKey, eTeambattleType, PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamTreasureTbl } from "../../tbl";
import { TeamBuff } from "../VQTeam/TeamRewards";
import { VQTeamGuideStep } from "../VQTeam/TeamQueries";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { GuildPointer } from "../VQGuildGuide/GuildPointer";
import type { NextStep } from "./FirstTip";
import type { VQTeamMainView } from "./VQTeamMainView";

const { Step1, Step2, Step3, Step4, Step5 } = VQTeamGuideStep;
const SHOWN = 1;
/** Stories of the guide: on finding mates, and on a room of one's own. */
const [FINDING, OWN_ROOM] = [8013, 8014];

/** What a dungeon's screen tells a player once, one thing after another: its luck, then the guide. */
export class OpeningSteps {
  /** The step that the next match (2) or room (5) completes. */
  guideWaitIndex: number | undefined = undefined;

  private pointer: GuildPointer | undefined;
  private isRunning = false;
  private hasEnded = false;

  constructor(private readonly view: VQTeamMainView) {}

  private get place(): readonly [land: number, difficulty: number] {
    return [this.view.mainLand, this.view.difficulty];
  }

  /** Nobody hears of it over the screen of his room, to which he also comes back from a run. */
  private get isUnseen(): boolean {
    return this.hasEnded || VQTeamCtrl.data.getRoom() !== undefined;
  }

  /** Nothing is told of a depth that is still dark, or that the player is being matched for. */
  begin(): void {
    if (this.isRunning || this.isUnseen || this.view.ui.m_page.selectedIndex !== 0) return;
    this.isRunning = true;
    this.doPopDoubleTip(() =>
      this.doPopLuckyStarAppearTips(() =>
        this.doPopSameFamilyAppearTips(() =>
          this.doPopTodayMyLuckyTips(() => this.initGuide(() => (this.isRunning = false))),
        ),
      ),
    );
  }

  /** The screen closes. */
  end(): void {
    this.hasEnded = true;
    releaseOwner(this);
    this.letGo();
  }

  onMatch(): void {
    if (this.guideWaitIndex === 2) this.pass(Step2);
  }

  onCreate(): void {
    if (this.guideWaitIndex === 5) this.pass(Step5);
  }

  private doPopDoubleTip(next: NextStep): void {
    // Only where the day's compass is given.
    const hasGift = (VQTeamTreasureTbl.getCfg(...this.place)?.gift ?? []).length > 0;
    if (!hasGift || !this.isDue(CustomKey.VQTeamDoubleGetTips, TeamBuff.Double)) return next();
    this.tell(CustomKey.VQTeamDoubleGetTips);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamFirstDoubleTips, {
      args: [...this.place, next],
      showAni: enumWindowAniType.Scale,
    });
  }

  private doPopLuckyStarAppearTips(next: NextStep): void {
    this.popBuff(CustomKey.VQTeamLuckyStarBuffTips, TeamBuff.LuckyStar, next);
  }

  private doPopSameFamilyAppearTips(next: NextStep): void {
    this.popBuff(CustomKey.VQTeamSameFamilyBuffTips, TeamBuff.SameGuild, next);
  }

  private doPopTodayMyLuckyTips(next: NextStep): void {
    const key = CustomKey.VQTeamTodayMyLuckyShowTips;
    if (!VQTeamCtrl.data.isLuckyToday || !this.isDue(key, TeamBuff.LuckyStar)) return next();
    this.tell(key);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMyLuckyStarTips, {
      args: [...this.place, next],
      showAni: enumWindowAniType.Scale,
    });
  }

  private initGuide(next: NextStep): void {
    if (this.isUnseen) return next();
    const passed = VQTeamCtrl.getCurrGuideStep();
    // The second part waits until he has been through a run with others.
    const hasRun = Object.keys(VQTeamCtrl.data.history[eTeambattleType.lingjing] ?? {}).length > 0;
    if (passed === Step2 && hasRun) VQTeamCtrl.setPassGuideStep(Step3);
    // Told already, but he went away before he did it.
    if (passed === Step1) this.guideWaitIndex = 2;
    if (passed === Step4) this.guideWaitIndex = 5;
    if (passed < Step1) this.talk(FINDING, Step1, "m_btn_match", 2);
    else if (VQTeamCtrl.getCurrGuideStep() === Step3) this.talk(OWN_ROOM, Step4, "m_btn_create", 5);
    next();
  }

  private talk(story: number, step: VQTeamGuideStep, control: string, waitsFor: number): void {
    E.ins.offAllCaller(this);
    E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, (ended) => {
      if (ended !== story) return;
      E.ins.offAllCaller(this);
      VQTeamCtrl.setPassGuideStep(step);
      this.guideWaitIndex = waitsFor;
      const scene = UINameConst.VQTeamMainView.uiName;
      this.pointer = new GuildPointer(scene, control, 0, () => {});
    });
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, story]);
  }

  private pass(step: VQTeamGuideStep): void {
    VQTeamCtrl.setPassGuideStep(step);
    this.letGo();
  }

  private letGo(): void {
    if (this.guideWaitIndex === undefined) return;
    this.guideWaitIndex = undefined;
    this.pointer?.stop();
  }

  private popBuff(key: CustomKey, kind: TeamBuff, next: NextStep): void {
    if (!this.isDue(key, kind)) return next();
    this.tell(key);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamBuffAppearTips, {
      args: [kind, next],
      showAni: enumWindowAniType.Scale,
    });
  }

  private isDue(key: CustomKey, kind: TeamBuff): boolean {
    return (
      !this.isUnseen &&
      VQTeamCtrl.getTeamTipsState(key) !== SHOWN &&
      VQTeamCtrl.buffIsOpen(...this.place, kind)
    );
  }

  private tell(key: CustomKey): void {
    VQTeamCtrl.setTeamTipsState(key, SHOWN);
  }
}
