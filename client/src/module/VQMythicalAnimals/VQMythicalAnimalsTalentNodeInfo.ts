/*
 * Shows one talent, named by its type and group: the gains, the milestones to claim, the skills
 * and the price of the next level. onEnable stores type and group, and redraw derives the rest
 * from them. The property and milestone renderers depend on fields that redraw sets first. Raising
 * the level and claiming a milestone are requests to the server.
 */
import { signURL } from "../../../res/ui/VQCommon";
import {
  type PropRow,
  type Milestone,
  UI_VQMythicalAnimalsTalentNodeInfo,
} from "../../../res/ui/VQMythicalAnimals";
import { DataCenter, DC } from "../../manager/DataCenter";
import { TALENT_INACTIVE } from "../../manager/DataCenter/rules/beast";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { type AttrPair, VQMythicalAnimalsTalentTbl, VQPropTbl } from "../../tbl";
import { gainText } from "../VQProp/propText";
import { showSkillRow } from "./beastLook";
import { isTalentOpen, stageOfTalents, talentPrice, talentRows } from "./rules/talents";

/** One talent: what it gives, its milestones, and its next level. */
export class VQMythicalAnimalsTalentNodeInfo extends FUIBase<UI_VQMythicalAnimalsTalentNodeInfo> {
  static override ui = UI_VQMythicalAnimalsTalentNodeInfo;

  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  type = 0;
  group = 0;
  lv = TALENT_INACTIVE;
  /** What one level gives. */
  showAttList: AttrPair[] = [];
  showSubtypeBy1List: VQMythicalAnimalsTalentTbl[] = [];
  /** What stands before the next level. */
  private obstacle: string | undefined;

  protected override redraw(): void {
    const { ui, type, group } = this;
    const rows = talentRows(type, group);
    const [first] = rows;
    // Stored before the lists are filled, because both item renderers read this.lv.
    const lv = (this.lv = DataCenter.getDogzTalentLv(type, group));
    // The price belongs to the level after the current one. Without it the talent counts as being
    // at its top level, and the cost is hidden.
    const price = talentPrice(rows, lv + 1);
    this.showAttList = first.attribute;
    // Only rows with a milestone reward are kept, so an index in that list is not a level;
    // onRender takes the level from the row.
    this.showSubtypeBy1List = rows.filter((row) => row.break_attribute_level);
    ui.m_icon.icon = signURL(first.icon);
    ui.m_name.text = `${first.name}  ${lv === TALENT_INACTIVE ? "未解锁" : `${lv}/${rows.at(-1)?.level}级`}`;
    ui.m_desc.text = first.desc;
    ui.m_when.visible = lv < 1;
    ui.m_list_prop.numItems = this.showAttList.length;
    ui.m_list_node.numItems = this.showSubtypeBy1List.length;
    ui.m_list_skill.setData(
      rows.filter(({ skill }) => skill),
      ({ skill, level }, cell) => {
        // A skill stays locked until the talent has the level of its row: one at level 5 is locked
        // at 4 and open at 5.
        showSkillRow(cell, skill ?? 0, level > lv);
        if (level > lv) cell.m_title.text += `（${level}级解锁）`;
      },
    );
    // The top level is tested first, as an open talent with no level left would otherwise appear
    // to have no obstacle.
    const obstacle = price ? obstacleOf(first) : "已达最高等级";
    ui.m_why.set({ text: obstacle ?? "", visible: obstacle !== undefined });
    ui.m_cost.set({ visible: price !== undefined }).show(price);
    ui.m_btn_up.title = lv === TALENT_INACTIVE ? "解锁" : "升级";
    this.obstacle = obstacle;
  }

  onPropRender(index: number, { m_line }: PropRow): void {
    const [key, perLevel] = this.showAttList[index];
    m_line.m_title.text = VQPropTbl.getName(key);
    // Table values are per level. At 20 a level, level 3 shows 60, while level 0 or a locked
    // talent shows 20 as a preview of the first level.
    m_line.m_value.text = gainText(key, Math.max(this.lv, 1) * perLevel);
  }

  onRender(index: number, cell: Milestone): void {
    const row = this.showSubtypeBy1List[index];
    const reached = this.lv >= row.level;
    const claimed = DataCenter.getDogzTalentPropGet(this.type, this.group, row.level);
    cell.m_level.text = String(row.level);
    cell.m_desc.text = VQPropTbl.getDesc(row.break_attribute_level?.slice(0, 1) ?? []);
    cell.m_c1.selectedIndex = Number(reached);
    // Claimed outranks reached, so a milestone stands out as new only while its reward is waiting.
    cell.m_rowBg.state = claimed ? "done" : reached ? "new" : "normal";
    cell.m_claim.show({ reached, claimed }, () => this.onNodeUp(row), {
      why: `天赋升到${row.level}级后可领取`,
    });
  }

  onNodeUp({ level }: VQMythicalAnimalsTalentTbl): void {
    // A milestone already claimed sends no second request.
    if (!DataCenter.getDogzTalentPropGet(this.type, this.group, level))
      DataCenter.reqMythicalAnimalsTalentPropGet(this.type, this.group, level);
  }

  onUp(): void {
    // Reached only through offer, which is given the obstacle; the cost is still checked at the
    // tap.
    if (this.ui.m_cost.check()) DataCenter.reqMythicalAnimalsTalent(this.type, this.group);
  }

  override onAwake(): void {
    const { ui } = this;
    // Passed as a function, so that the button gets the obstacle of the latest redraw and not the
    // one present at setup.
    offer(this, ui.m_btn_up, () => this.obstacle, this.onUp);
    ui.m_list_node.itemRenderer = (index, cell) => this.onRender(index, cell);
    ui.m_list_prop.itemRenderer = (index, cell) => this.onPropRender(index, cell);
  }

  override onEnable([type, group]: [type: number, group: number]): void {
    this.type = type;
    this.group = group;
    this.redraw();
  }
}

function obstacleOf(row: VQMythicalAnimalsTalentTbl): string | undefined {
  const { type, former } = row;
  if (isTalentOpen(DC.dogzData, DataCenter.dogzStage, row)) return undefined;
  // The beast's stage is named before the former talents, of which the last text gives the count
  // completed, as in 1/2.
  if (DataCenter.dogzStage < stageOfTalents(type)) return `神兽${stageOfTalents(type)}阶解锁`;
  return `前置天赋满级后解锁（${DataCenter.getDogzTalentFormerOverCount(row, type)}/${former.length}）`;
}
