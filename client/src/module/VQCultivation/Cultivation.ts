import { clock, releaseOwner, Skeleton, type UIObject, uiRoot } from "../../../../engine";
import { RoleChangeKind } from "../../../message/enums";
import { ShipOrEC_LvMsg } from "../../../message/game/RoleMsg";
import type { LevelDot, UI_Cultivation } from "../../../res/ui/VQCultivation";
import { signURL } from "../../../res/ui/VQCommon";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import type { ItemPair, VQRoleCultivationLevelTbl } from "../../tbl";
import { playSk } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { LEVELS_A_GRADE, levelRow } from "./rules";

/** Two taps nearer than this are one. */
const TAP_MS = 200;
const NAMES = ["", "攻击", "防御", "生命"];
const SIGNS = ["", "attack", "defence", "life"] as const;
const GRADES = "零一二三四五六七八九十";
const FLASH = "dynamic/uieffect/cultivation/flash";

/** One part of the hero that is cultivated: its breaths, and the next one's price. */
export class Cultivation {
  private cfg!: VQRoleCultivationLevelTbl;
  private next: VQRoleCultivationLevelTbl | undefined = undefined;
  /** Of each ten, those that are reached. */
  private levels: boolean[] = [];
  private costs: ItemPair[] = [];
  private lastTime = 0;
  private lastLevel = 0;

  constructor(
    private readonly ui: UI_Cultivation,
    readonly part: number,
    /** The screen's power figure, to which the light of a new level flies. */
    private readonly power: UIObject,
  ) {
    ui.title = NAMES[part];
    ui.icon = signURL(SIGNS[part]);
    ui.m_btn_up.setClick(() => this.realUp());
  }

  /** Changes A and returns it. It takes no pair of B as its own: that may be a table's cell. */
  costBAdd2A(a: ItemPair[], b: readonly Readonly<ItemPair>[], isAdd = true): ItemPair[] {
    for (const [key, count] of b) {
      const own = a.find(([held]) => held === key);
      if (own) own[1] += isAdd ? count : -count;
      else if (isAdd) a.push([key, count]);
    }
    return a;
  }

  refresh(): void {
    const { ui, part } = this;
    const level = DC.selfVo.shipLvArr[part - 1] ?? 0;
    const row = levelRow(part, level);
    if (!row) return;
    this.cfg = row;
    this.next = levelRow(part, level + 1);
    this.costs = this.costBAdd2A([], this.next?.cost ?? []);
    const inGrade = level === 0 ? 0 : ((level - 1) % LEVELS_A_GRADE) + 1;
    this.levels = Array.from({ length: LEVELS_A_GRADE }, (_, at) => at < inGrade);
    ui.m_list.setData(this.levels, (_, cell, index) => this.onRenderLvList(index, cell));
    ui.m_level.text = `${GRADES[row.grade]}重 ${level}级`;
    ui.m_value.text = String(row.prop[0]?.[1] ?? 0);
    ui.m_next.text = this.next ? String(this.next.prop[0]?.[1] ?? 0) : "已满";
    ui.m_cost.visible = this.next !== undefined;
    ui.m_cost.show(this.costs);
    const canPay = this.next !== undefined && DC.chkItemCostEnough(this.costs, false);
    ui.m_btn_up.grayed = this.next === undefined;
    ui.m_btn_up.m_red.improves = canPay;
  }

  onRenderLvList(index: number, cell: LevelDot): void {
    cell.m_c1.selectedIndex = this.levels[index] ? this.part : 0;
  }

  realUp(): void {
    const { cfg, next } = this;
    if (!next) return FloatEffect.upItems("已经坐到头了");
    if (!DC.chkItemCostEnough(this.costs)) return;
    const now = clock.now;
    if (now - this.lastTime <= TAP_MS || next.level === this.lastLevel) return;
    this.lastTime = now;
    this.lastLevel = next.level;
    const type = RoleChangeKind.Cultivation;
    const idx = cfg.part_type - 1;
    askRecord(
      this,
      ShipOrEC_LvMsg.with({ type, idx, curLv: next.level }),
      {
        answer: ShipOrEC_LvMsg,
        when: (answer) => answer.type === type && answer.idx === idx,
        // The same level can be asked for again.
        onFailed: () => (this.lastLevel = 0),
      },
      () => this.onLevelUp(),
    );
  }

  /** Its screen closes: what is under way is left to whoever asks for the same after that. */
  end(): void {
    releaseOwner(this);
    this.lastLevel = 0;
  }

  private onLevelUp(): void {
    this.refresh();
    const at = this.levels.lastIndexOf(true);
    const cell = this.ui.m_list.cellAt(at) as LevelDot | undefined;
    if (cell) this.playCellAni(cell);
  }

  playCellAni(cell: LevelDot): void {
    const flash = cell.m_ani.addChild(new Skeleton(FLASH));
    void playSk(0, flash).finally(() => flash.destroyed || flash.destroy());
    const screen = this.ui.parent?.parent;
    if (screen)
      VQFlyMgr.inst.lvUpFly(cell, this.power, uiRoot, UINameConst.VQCultivationView.uiName);
  }
}
