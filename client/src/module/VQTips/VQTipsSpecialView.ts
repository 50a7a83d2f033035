/*
 * Draws the tip of an item that is worth showing by what it brings. draw asks specialOf about the
 * inherited key; the page of the answer decides which figure showLook puts up, where the property
 * lines come from and whether there is a skill row. The look button is wired once in onAwake,
 * while each draw decides whether it is visible. Both go through lookInBag, which keeps nothing
 * and asks the stock and the opened functions anew each time.
 */
import { FashionPartType, FashionPropType, FunctionOpenType } from "../../../message/enums";
import {
  SpecialDesc,
  SpecialProp,
  SpecialSkill,
  UI_VQTipsSpecialView,
} from "../../../res/ui/VQTips";
import { DC } from "../../manager/DataCenter";
import { type AttrPair, VQFashionClothesTbl, VQFriendshipStarTbl, VQHeadTitleTbl } from "../../tbl";
import { showMonsterBySkin, showPlayer, showTent } from "../../utils/VQViewUtils";
import { lookOfPiece, lookProps } from "../VQFashion/rules/looks";
import { FashionPage, VQFashionMainCtrl } from "../VQFashion/VQFashionMainCtrl";
import { VQFashionMgr } from "../VQFashion/VQFashionMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { lineTexts } from "../VQEquip/rules/PieceRules";
import { type Special, specialOf } from "./specialItems";
import { showValues, ThingTipsView, type ValueLine } from "./ThingTipsView";
import { descriptionOf } from "./thingTexts";

/**
 * Used for the partner and the player's figure; a tent is shown without it.
 */
const FIGURE_SCALE = 1.5;
const PAGES = {
  [FashionPropType.Hero]: FashionPage.Hero,
  [FashionPropType.Weapon]: FashionPage.Weapon,
  [FashionPropType.Tent]: FashionPage.Tent,
};

/** An item that brings a title, a piece of fashion, a medal or a partner: shown as it will be. */
export class VQTipsSpecialView extends ThingTipsView<UI_VQTipsSpecialView> {
  static override ui = UI_VQTipsSpecialView;

  /**
   * When specialOf finds nothing, props stay empty and skill undefined, so only the description
   * row is left.
   */
  protected draw(): void {
    const special = specialOf(this.key);
    if (special) this.showLook(special);
    this.ui.m_btn_look.visible = special?.page === "role" && this.lookInBag !== undefined;
    const props = special ? propsOf(special).flatMap(propLine) : [];
    const skill =
      special?.page === "friendship"
        ? VQFriendshipStarTbl.getCfgByIdAndStartLevel(special.partner.npc_id, 0)?.skill_desc
        : undefined;

    const { m_descList } = this.ui;
    // The same array is the data and the list of cell classes, so each index gets the cell that
    // belongs to its row.
    const rows = [
      SpecialDesc,
      ...(props.length > 0 ? [SpecialProp] : []),
      ...(skill ? [SpecialSkill] : []),
    ];
    m_descList.itemProvider = (index) => rows[index];
    m_descList.setData(rows, (_, cell) => {
      // Cells are told apart by a member that only their kind has; what is neither properties nor
      // skill is the description.
      if ("m_list" in cell) showValues(cell.m_list, props);
      else if ("m_skill" in cell) cell.m_skill.text = skill ?? "";
      else cell.m_desc.text = descriptionOf(this.key).filter(Boolean).join("<br>");
    });
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_look.onClick(this, () => {
      // Read before the panel closes, and anew at the click: if the item has left the bag since
      // the last draw, the panel just closes.
      const { lookInBag: look } = this;
      this.closePanel();
      if (look) VQFashionMainCtrl.ins.openLook(PAGES[look.kind], true, look.id);
    });
  }

  /** The look that this item activates or raises. */
  private get lookInBag(): ReturnType<typeof lookOfPiece> {
    if (DC.getItemCostNum(this.key) === 0) return undefined;
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Fashion)) return undefined;
    const piece = VQFashionClothesTbl.getCfg(
      VQFashionMgr.parseFashionItemArgs(Number(this.key)) ?? 0,
    );
    return piece && lookOfPiece(piece);
  }

  private showLook(special: Special): void {
    const { ui } = this;
    ui.m_type.selectedPage = special.page;
    if (special.page === "title") VQHeadTitleTbl.setTitle(ui.m_titleIcon, special.title.id);
    else if (special.page === "friendship")
      void showMonsterBySkin(special.partner.skin_id, ui.m_friendship, FIGURE_SCALE);
    else if (special.page === "medal") ui.m_medal.icon = special.piece.getIcon();
    else this.tryOn(special.piece);
  }

  private tryOn({ id, part_type: part }: VQFashionClothesTbl): void {
    if (part === FashionPartType.TENT) return void showTent(id, this.ui.m_role);
    const { username, sex, skinCloth, skinWeapon, skinWing } = DC.selfVo;
    // The player's own look with one part replaced: for a weapon, skinWeapon becomes its id while
    // cloth and wing stay as worn.
    const look = {
      username,
      sex,
      skinCloth: part === FashionPartType.CLOTHES ? id : skinCloth,
      skinWeapon: part === FashionPartType.WEAPON ? id : skinWeapon,
      skinWing: part === FashionPartType.WING ? id : skinWing,
    };
    void showPlayer(this.ui.m_role, look, FIGURE_SCALE);
  }
}

/** A look's are those of its first star. */
function propsOf(special: Special): AttrPair[] {
  if (special.page === "title") return special.title.have_prop;
  const look = special.page === "role" ? lookOfPiece(special.piece) : undefined;
  // Medals and partners end here with an empty list, which drops the property row.
  return look ? lookProps(look.kind, look.id, 1) : [];
}

function propLine(pair: AttrPair): ValueLine[] {
  // The colon put in by lineTexts is what the split cuts at, so "攻击:5" becomes name "攻击" and value
  // "5".
  return lineTexts([pair], ":").values.map((text) => text.split(":") as ValueLine);
}
