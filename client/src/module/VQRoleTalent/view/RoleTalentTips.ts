/*
 * Shows one talent node with its attributes, skill, conditions and price, and sends the request to
 * light it. The row given to onEnable is kept in _cfg, and isActive and needs are worked out
 * afresh from it and the player's record at each use. The same list of needs fills the panel and
 * decides what a click answers. After a request the tree hears which node was asked for, and the
 * panel closes without waiting for the server.
 */
import { ActivateTalentC2GS } from "../../../../message/game/RoleTalentMsg";
import { type NeedLine, UI_RoleTalentTips } from "../../../../res/ui/VQRoleTalent";
import { sendOnce } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQPlayerLevelTbl, VQRoleTalentTbl, VQSkillClientTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { PetCatalogue } from "../../VQPet/PetCatalogue";
import { showProps } from "../../VQProp/propText";
import { activeNodes, isPreTalentActive, nodeProps, stageOf } from "../rules";
import { VQRoleTalentMgr } from "../VQRoleTalentMgr";
import { nodeURL } from "./nodeURL";

interface Need {
  words: string;
  isMet: boolean;
}

/** One node of the tree: what it gives, what it asks for. Its argument is the row. */
export class RoleTalentTips extends FUIBase<UI_RoleTalentTips> {
  static override ui = UI_RoleTalentTips;
  protected override readonly follows = [EventName.STOCK_CHANGED];
  private _cfg!: VQRoleTalentTbl;

  onRenderItem(cell: NeedLine, { words, isMet }: Need): void {
    cell.title = words;
    cell.m_c1.selectedIndex = Number(isMet);
  }

  onClickActive(): void {
    const { _cfg: row } = this;
    const lacking = this.needs.find(({ isMet }) => !isMet);
    if (this.isActive) return this.close();
    // Needs are tried in the order in which they are listed (master node, title, branch), so the
    // first unmet one is the message.
    if (lacking) return FloatEffect.upItems(lacking.words);
    if (!this.ui.m_cost.check() || !VQRoleTalentMgr.ins.canActiveNode(row)) return;
    sendOnce(ActivateTalentC2GS.with({ talentId: row.id }));
    // The tree keeps this number until the node turns up in the talent record; without the event
    // it could not tell a node just lit from an older one.
    E.ins.event(EventName.VQ_ROLE_TALENT_UPDATE_NODEID, [row.nodeId]);
    this.close();
  }

  override onAwake(): void {
    this.ui.m_btn_active.onClick(this, this.onClickActive);
  }

  override onEnable(row: VQRoleTalentTbl): void {
    // Must come before redraw, since isActive and needs both read _cfg.
    this._cfg = row;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, isActive, _cfg: row } = this;
    const skill = row.skill1?.[0] ?? 0;
    ui.m_icon.url = nodeURL(row, isActive);
    ui.m_name.text = row.icon;
    ui.m_des.text = row.describ;
    showProps(ui.m_list_prop, nodeProps(row));
    ui.m_skill.visible = skill > 0;
    if (skill)
      ui.m_skill.text = `${VQSkillClientTbl.getCfg(skill)?.name ?? ""}：${PetCatalogue.parseSkillDesc(skill, 1)}`;
    ui.m_list.setData(isActive ? [] : this.needs, (need, cell) => this.onRenderItem(cell, need));
    ui.m_cost.visible = !isActive;
    ui.m_cost.show(row.consume);
    ui.m_btn_active.set({
      title: isActive ? "已激活" : "激活",
      grayed: isActive || !VQRoleTalentMgr.ins.canActiveNode(row),
    });
  }

  private get isActive(): boolean {
    return activeNodes(DC.selfVo.userRoleTalentData).includes(this._cfg.nodeId);
  }

  private get needs(): Need[] {
    const { _cfg: row } = this;
    const { userRoleTalentData: talents, cLv } = DC.selfVo;
    const master = VQRoleTalentTbl.getCfgByNodeId(row.master_node);
    const needs: Need[] = [];
    // Each stage has a node of that name.
    const where = master && stageOf(master) < stageOf(row) ? "上一重的" : "";
    // A master from an earlier stage gets the prefix: for master 105 and node 203 the stages are 1
    // and 2. Within one stage the name is enough.
    if (master)
      needs.push({
        words: `先激活${where}“${master.icon}”`,
        isMet: isPreTalentActive(row, talents),
      });
    if (row.playerLevel_limit)
      needs.push({
        words: `头衔达到${VQPlayerLevelTbl.getCfg(row.playerLevel_limit)?.lv_name ?? ""}`,
        isMet: cLv >= row.playerLevel_limit,
      });
    // A failed check counts against the branch line when it names a node: [false, 0] leaves the
    // line met, [false, 203] does not.
    const [isMet, other] = VQRoleTalentMgr.ins.checkExtraTalent(row);
    if (row.numLimit) needs.push({ words: "这一岔只能选一支", isMet: isMet || other === 0 });
    return needs;
  }
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_ROLE_TALENT_UPDATE_NODEID]: [node: number];
  }
}
