import { UI_VQTipsHQFragView } from "../../../res/ui/VQTips";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQHQ2LevelTbl, VQHQ2Tbl, type VQOutputTbl, VQSkillClientTbl, VQSkinTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import * as VQHQ from "../VQHQ/VQHQ";
import { lampOf } from "./specialItems";
import { showText, showValues, ThingTipsView } from "./ThingTipsView";
import { descriptionOf } from "./thingTexts";
import { outputOf, showWays, waysOf } from "./ways";

type Line = readonly [label: string, key: string];

/** By the lamp's type. */
const REDUCTIONS: Partial<Record<number, Line>> = {
  1: ["冰系减伤", "DMG_REDUCE_TEAM_PUPPET"],
  2: ["火系减伤", "DMG_REDUCE_TEAM_BEAST"],
  3: ["风系减伤", "DMG_REDUCE_TEAM_GHOST"],
};
const TEAM_LINES: Line[] = [
  ["全体生命", "HP_TEAM"],
  ["全体攻击", "ATK_TEAM"],
  ["全体防御", "DEF_TEAM"],
];

/** A soul lamp or its fragment: the lamp as it is at the top level. */
export class VQTipsHQFragView extends ThingTipsView<UI_VQTipsHQFragView> {
  static override ui = UI_VQTipsHQFragView;

  outPutTbl: VQOutputTbl | undefined = undefined;

  refreshHLSk(hlId: number): void {
    const skin = VQSkinTbl.getCfg(topLevelOf(hlId)?.square ?? 0);
    if (!skin) return;
    const { m_spine } = this.ui;
    const [offsetX = 0, offsetY = 0] = skin.uiDeviation ?? [];
    m_spine.set({ offsetX, offsetY });
    void showSK(VQResUrlEm.skillBaseUrl + skin.res, m_spine, {
      ax: 0.5,
      ay: 1,
      scale: skin.uiscale,
    });
  }

  refreshAttr(hlId: number): void {
    const props = VQHQ.getOneHLProp(hlId, VQHQ2LevelTbl.maxLv);
    const reduction = REDUCTIONS[VQHQ2Tbl.getCfg(hlId)?.type ?? 0];
    const lines = reduction ? [reduction, ...TEAM_LINES] : TEAM_LINES;
    showValues(
      this.ui.m_attrList,
      lines.map(([label, key]) => [label, VQHQ.propOneStr(key, props[key] ?? 0)]),
    );
  }

  protected draw(): void {
    const hlId = lampOf(this.key)?.id ?? 0;
    showText(this.ui.m_desc, descriptionOf(this.key)[0]);
    this.refreshHLSk(hlId);
    this.refreshAttr(hlId);
    this.refreshSkills(hlId);
    this.outPutTbl = outputOf(this.key);
    showWays(this.ui, waysOf(this.key), () => this.closePanel());
  }

  private refreshSkills(hlId: number): void {
    const top = topLevelOf(hlId);
    const all = top
      ? ([
          [top.skill[0], top.uiskill_lv[0], top.next_skill1_des],
          [top.skill1[0], top.uiskill_lv[1], top.next_skill2_des],
        ] as const)
      : [];
    this.ui.m_skillList.setData(all, (args, cell) => {
      const skill = VQSkillClientTbl.getCfg(args[0]);
      cell.set({ title: skill?.name ?? "", icon: skill?.getSkillIcon() ?? "" });
      cell.setClick(() => FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQSkillTip, { args }));
    });
  }
}

function topLevelOf(hlId: number): VQHQ2LevelTbl | undefined {
  return VQHQ2LevelTbl.getCfg(hlId, VQHQ2LevelTbl.maxLv);
}
