/*
 * Lets the player spread the talent points of his level's row before a trip, and sends them with
 * the start request. The points live in this view alone until go sends them; teach and spread
 * change them and call refresh, which works out the values anew through startValues. Sending does
 * not close the view: that waits for TRAVEL_RESET, when onReset moves on to the game view.
 */
import { TravelRequest } from "../../../../message/enums";
import { UI_TravelPropAddView } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, offer } from "../../../manager/FGUI";
import { TravelPortTbl, TravelPropTbl } from "../../../tbl";
import { firstDogSkin, showMonsterBySkin } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { type Talent, TALENTS } from "../rules";
import { startValues } from "../rules/duel";
import { TravelCtr } from "../TravelCtr";
import { TALENT_NAMES } from "../TravelEventInvestigationData";

const MEANINGS: Record<Talent, string> = {
  HPC: "走得久，挨得住",
  ATT: "一下能扑倒谁",
  HPD: "谁快谁先动",
};

/** What the dog learns before he leaves. */
export class TravelPropAddView extends FUIBase<UI_TravelPropAddView> {
  static override ui = UI_TravelPropAddView;
  override closesOnMask = false;

  private route: TravelPortTbl | undefined;
  /**
   * Runs parallel to TALENTS: points[at] belongs to TALENTS[at], and go sends them in this order.
   */
  private points = TALENTS.map(() => 0);

  private get row(): TravelPropTbl | undefined {
    return TravelPropTbl.getCfg(DC.selfVo.cLv);
  }

  private get left(): number {
    return (this.row?.point ?? 0) - this.points.reduce((sum, one) => sum + one, 0);
  }

  /** As even as it goes. */
  private get evenPoints(): number[] {
    const total = this.row?.point ?? 0;
    // The earlier talents take the remainder: 5 points over three talents give floor(7/3),
    // floor(6/3) and floor(5/3), which is 2, 2 and 1. The sum is the whole total, so spread leaves
    // nothing over.
    return TALENTS.map((_, at) => Math.floor((total + TALENTS.length - 1 - at) / TALENTS.length));
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_go.onClick(this, this.go);
  }

  override onEnable(id?: number): void {
    const { ui } = this;
    // A missing id and an id of 0 both mean road 1.
    this.route = TravelPortTbl.getCfg(id || 1);
    this.points = TALENTS.map(() => 0);
    E.ins.on(EventName.TRAVEL_RESET, this, this.onReset);
    ui.m_view.url = `dynamic/ui/VQtravel/${this.route?.id ?? 1}/stage.png`;
    ui.m_route.title = this.route?.task_title ?? "";
    void showMonsterBySkin(firstDogSkin(), ui.m_dog);
    const need = this.route?.need ?? [];
    ui.m_cost.visible = need.length > 0;
    ui.m_cost.show(need);
    this.refresh();
  }

  refresh(): void {
    const { ui, row, route, points } = this;
    if (!row || !route) return;
    const values = startValues(row, route, points);
    ui.m_left.setVars({ left: this.left });
    offer(this, ui.m_btn_auto, this.whyNoSpread, this.spread);
    ui.m_list.setData([...TALENTS], (talent, cell, at) => {
      cell.m_name.text = TALENT_NAMES[talent];
      cell.m_desc.text = MEANINGS[talent];
      cell.m_value.text = String(values[talent]);
      cell.m_points.text = String(points[at]);
      // The greying follows the same limits that teach checks for itself on each click.
      cell.m_btn_less.grayed = points[at] === 0;
      cell.m_btn_more.grayed = this.left === 0;
      cell.m_btn_less.setClick(() => this.teach(at, -1));
      cell.m_btn_more.setClick(() => this.teach(at, 1));
    });
  }

  private teach(at: number, change: 1 | -1): void {
    if (change > 0 && this.left === 0) return void FloatEffect.upItems("再教他就记混了");
    // Taking a point from a talent that has none leaves it at 0, so left cannot rise above the
    // row's total.
    this.points[at] = Math.max(this.points[at] + change, 0);
    this.refresh();
  }

  private whyNoSpread(): string | undefined {
    const isEven = this.evenPoints.every((points, at) => points === this.points[at]);
    return isEven ? "他已经挑好了" : undefined;
  }

  private spread(): void {
    this.points = this.evenPoints;
    this.refresh();
  }

  private go(): void {
    if (!this.route || !DC.chkItemCostEnough(this.route.need)) return;
    // Leftover points must be given out before the request is built, as it carries the points as
    // they stand then.
    if (this.left > 0) this.spreadRest();
    TravelCtr.ins.TravelMsg(TravelRequest.Start, this.route.id, ...this.points);
  }

  /** What nobody has taught him he works out himself. */
  private spreadRest(): void {
    // left is summed anew on each turn, so the loop ends once the last point is placed. It deals
    // from the first talent on, whatever each has already: 3, 0, 0 with 2 left becomes 4, 1, 0.
    for (let at = 0; this.left > 0; at++) this.points[at % TALENTS.length]++;
  }

  private onReset(): void {
    // A reset that leaves cfgId at 0 has no trip to show, so the view stays open.
    if (DC.selfVo.travelData.cfgId === 0) return;
    this.close();
    TravelCtr.ins.openGameView(true);
  }
}
