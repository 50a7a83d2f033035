/*
 * Plays back a fight that is settled before the first blow is seen. onEnable gets the whole Duel
 * from duel; strike then walks through its blows by timer, with at as the count of those begun,
 * and hit shows each as it lands. finish comes after the last blow or from the skip button, sets
 * the closing state and lets the view close after a pause. The figures load on their own time, so
 * the fight does not wait for them.
 */
import { type Skeleton, timer } from "../../../../../engine";
import type { OneTravelEvent } from "../../../../message/game/TravelMsg";
import { type Fighter, UI_VQTravelCombatView } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { FUIBase } from "../../../manager/FGUI";
import { TravelEventTbl, TurnBaseMonTbl, TurnBasePlayerTbl } from "../../../tbl";
import { firstDogSkin, playSk, showMonster, showMonsterBySkin } from "../../../utils/VQViewUtils";
import { holdPopups } from "../../popup/besidePopups";
import { foeOf, isSpent } from "../rules";
import { type Blow, type Duel, duel } from "../rules/duel";
import { TravelClientData } from "../TravelClientData";
import { TravelCtr } from "../TravelCtr";

const OPENING_MS = 500;
const RESULT_MS = 1500;
/** From the start of a blow until it lands. */
const CONTACT_MS = 380;
const FIGURE_SCALE = 2;

/** The dog's fight, blow by blow, as he went into it. It closes by itself. */
export class VQTravelCombatView extends FUIBase<UI_VQTravelCombatView> {
  static override ui = UI_VQTravelCombatView;
  override blockOther = true;

  private fight: Duel = { blows: [], isWin: false, left: 0 };
  private figures: Partial<Record<"dog" | "foe", Skeleton>> = {};
  private at = 0;
  private isOver = false;

  private get hasDogFallen(): boolean {
    return this.fight.left <= 0;
  }

  override onAwake(): void {
    // The button has two uses: during the fight it jumps to the result, and after that it closes
    // without waiting for RESULT_MS.
    this.ui.m_btn_skip.onClick(this, () => (this.isOver ? this.close() : this.finish()));
  }

  override onEnable(event: Pick<OneTravelEvent, "eCfgId" | "val">): void {
    const { ui } = this;
    const { lastFight } = TravelCtr.ins;
    holdPopups(this);
    const foe = foeOf(event);
    const monster = TurnBaseMonTbl.getCfg(TravelEventTbl.getCfg(event.eCfgId)?.monster ?? 0);
    // The blows and the dog's opening bar both come from lastFight, so the health that each blow
    // leaves fits the bar it is drawn on.
    this.fight = duel(lastFight, foe);
    this.at = 0;
    this.isOver = false;
    ui.m_bg.url = `dynamic/ui/VQtravel/${TravelClientData.ins.portTbl?.id ?? 1}/place.png`;
    ui.m_result.alpha = 0;
    ui.m_say.text = "";
    ui.m_btn_skip.title = "跳过";
    stand(ui.m_dog, "小黄", lastFight.curHPC, lastFight.maxHPC);
    stand(ui.m_foe, monster?.name ?? "", foe.HPC, foe.HPC);
    this.figures = { dog: undefined, foe: undefined };
    void showMonsterBySkin(firstDogSkin(), ui.m_dog.m_pos, FIGURE_SCALE).then(
      (figure) => (this.figures.dog = figure),
    );
    // The two face each other.
    void showMonster(monster?.monster ?? 0, ui.m_foe.m_pos, FIGURE_SCALE).then((figure) => {
      this.figures.foe = figure;
      // The negative x scale mirrors the foe.
      figure?.setScale(-FIGURE_SCALE, FIGURE_SCALE);
    });
    this.showRound();
    timer.once(OPENING_MS, this, this.strike);
  }

  override onDisable(): void {
    if (isSpent(DC.selfVo.travelData)) TravelCtr.ins.openGameView(true);
  }

  private strike(): void {
    const blow = this.fight.blows.at(this.at);
    // Past the last blow at() gives undefined, and so it does at once for a fight without blows;
    // either way the result follows.
    if (!blow) return this.finish();
    this.at++;
    this.showRound();
    void this.act(blow.isDog ? "dog" : "foe", "attack_1");
    timer.once(CONTACT_MS, this, this.hit, [blow]);
    const paceMs = Number(TurnBasePlayerTbl.getCfg("round_time")?.value ?? 0);
    // The next strike is set after the last blow too, which gives that blow its full pace before
    // finish.
    timer.once(paceMs, this, this.strike);
  }

  private hit({ isDog, hit, left }: Blow): void {
    const hurt = isDog ? this.ui.m_foe : this.ui.m_dog;
    // left is the health of the one who was struck, not of the striker.
    hurt.m_hp.value = left;
    hurt.m_hit.text = `-${hit}`;
    hurt.m_t0.play();
    void this.act(isDog ? "foe" : "dog", "behit");
  }

  /** Shows how it ends, whatever has been seen of it. */
  private finish(): void {
    // After a skip, a pending hit would set a bar back to an earlier blow's health, and a pending
    // strike would go on with the fight.
    timer.clear(this, this.strike);
    timer.clear(this, this.hit);
    const { ui } = this;
    const { blows, isWin } = this.fight;
    for (const isDog of [true, false]) {
      // Each side's last blow fixes the other's final health: if the dog's blows left the foe at
      // 12 and then 4, the foe's bar goes to 4. A side that never struck leaves the other's bar as
      // it was.
      const last = blows.findLast((blow) => blow.isDog === isDog);
      if (last) (isDog ? ui.m_foe : ui.m_dog).m_hp.value = last.left;
    }
    this.isOver = true;
    if (this.hasDogFallen) this.figures.dog?.play("die");
    // There is a third ending besides winning and falling: isWin is false while left is still
    // above 0.
    ui.m_result.title = isWin ? "让路了" : this.hasDogFallen ? "趴下了" : "各走各的";
    ui.m_say.text = isWin ? "（汪。意思是：承让。）" : "（汪。意思是：他先动的手。）";
    ui.m_btn_skip.title = "走吧";
    ui.m_t_result.play();
    timer.once(RESULT_MS, this, () => this.close());
  }

  /** Once, and then at ease again, unless he lies on the ground by then. */
  private async act(who: "dog" | "foe", motion: string): Promise<void> {
    const figure = this.figures[who];
    await playSk(motion, figure);
    // This is asked only after the motion, because finish may have run meanwhile; going back to
    // idle would then put the fallen dog on his feet.
    const lies = who === "dog" && this.isOver && this.hasDogFallen;
    if (figure && !figure.destroyed && !lies) figure.play("idle", true);
  }

  private showRound(): void {
    // During the opening at is 0 but the title already says 1; strike counts up first, so the
    // first blow says 1 as well and the second says 2.
    this.ui.m_round.title = `第${Math.max(this.at, 1)}下`;
  }
}

function stand(fighter: Fighter, name: string, health: number, most: number): void {
  fighter.m_name.text = name;
  fighter.m_hp.max = Math.max(most, 1);
  fighter.m_hp.value = health;
  fighter.m_hit.alpha = 0;
}
