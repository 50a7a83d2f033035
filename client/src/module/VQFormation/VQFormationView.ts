/*
 * Shows the lineup with the hero's power, level, experience and four attributes, and opens the
 * features that strengthen them. onAwake wires the buttons and builds the row of features;
 * onEnable subscribes to the messages and then draws everything through redraw and refresh. Later
 * messages redraw just the part they touch: experience through refreshExp, places and lamp through
 * showFormation. Taps on a feature or on the stage meet in follow, which checks that the feature
 * is open before it leads on. What is shown is read from DC.selfVo and the tables at each drawing,
 * so the view holds no copy of the values.
 */
import { ArtifactType, FunctionOpenType, VQModuleEm } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { ShipOrEC_LvMsg } from "../../../message/game/RoleMsg";
import { UserDeputyDataGS2C } from "../../../message/game/UserDeputyData";
import { formationOf, HERO_ID } from "../../../message/lineup";
import { signURL } from "../../../res/ui/VQCommon";
import {
  type FormationAttribute,
  type FormationJumpButton,
  type FormationPlace,
  UI_VQFormationView,
} from "../../../res/ui/VQFormation";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  VQHQ2LevelTbl,
  VQHQ2PanTbl,
  VQHQ2StoneLevelTbl,
  VQHQ2Tbl,
  VQPlayerLevelTbl,
  VQPropTbl,
  VQRoleGradeTbl,
  VQSkinTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { JumpView } from "../jump/JumpView";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { showLineupPlace } from "../VQPet/lineupPlace";
import { PetMgr } from "../VQPet/PetMgr";
import { VQPropMgr } from "../VQProp/VQPropMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";

/**
 * Both are reached through one button, m_btn_sz, which counts as open when either of them is.
 */
const LOOKS = [FunctionOpenType.Fashion, FunctionOpenType.HeadTitle];
/**
 * The order is that of the rows in the list. key is matched with the uid of a computed attribute,
 * sign names the icon.
 */
const ATTRIBUTES = [
  { key: "HP", sign: "life" },
  { key: "ATK", sign: "attack" },
  { key: "DEF", sign: "defence" },
  { key: "SPEED", sign: "speed" },
];

type LineupEntry = Pick<DeputyGS2C, "id" | "cfgId">;

/** A feature that makes the lineup stronger. */
interface JumpBtnData {
  /**
   * Serves as the caption and also as the name of the icon, so changing the text needs a sign of
   * the same name.
   */
  title: string;
  redDot?: string;
  /**
   * Left out where follow has nothing to check before it opens the page.
   */
  funcOpen?: FunctionOpenType;
  /** Raised with true where the feature opens on an event; `view` serves while nobody hears it. */
  openEventName?: EventName;
  view: string;
  args?: unknown;
}

/**
 * Kept apart from the list because a tap on the stage follows the same entry as its button.
 */
const PETS: JumpBtnData = {
  title: "灵兽",
  redDot: VQReddotConst.pet,
  funcOpen: FunctionOpenType.Pet,
  view: "VQPetBagView",
};

// oxfmt-ignore
const jumpBtnData: readonly JumpBtnData[] = [
  { title: "装备", redDot: VQReddotConst.equip, funcOpen: FunctionOpenType.EquipBag, view: "VQEquipMainView", openEventName: EventName.VQ_EQUIP_MAIN_OPEN_CLOSE },
  PETS,
  { title: "古董", redDot: VQReddotConst.antique, view: "VQStoryAntiqueBagView", args: ArtifactType.Normal },
  { title: "法宝", redDot: VQReddotConst.magicWeapon, view: "VQMagicWeaponMainView" },
  { title: "灵宝", redDot: VQReddotConst.lingbaoPage, funcOpen: FunctionOpenType.LingBao, view: "VQLingBaoMainView" },
  { title: "藏品", redDot: VQReddotConst.collection, funcOpen: FunctionOpenType.Collection, view: "VQCollectionMainView" },
  { title: "魂灯", redDot: VQReddotConst.horcrux, funcOpen: FunctionOpenType.Horcrux, view: "VQHQMainView", openEventName: EventName.VQ_HQ_MAIN_OPEN_CLOSE },
  { title: "狗窝", redDot: VQReddotConst.dog, funcOpen: FunctionOpenType.Dog, view: "VQDogHouseView" },
];

/** For code outside this view, `PetMgr.petDataIsMe` spares the view's script. */
export const petDataIsMe = PetMgr.petDataIsMe;

/** The lineup on its stage, the hero's values, and the ways to better them. */
export class VQFormationView extends FUIBase<UI_VQFormationView> {
  static override ui = UI_VQFormationView;
  static readonly petDataIsMe = petDataIsMe;
  override blockOther = true;

  /** The features that it leads to open over it. */
  protected override readonly follows = [
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.VQ_FASHION_NEW_WEAR_CHANGE,
    EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
    EventName.VQ_PET_TALENT_DATA_REFRESH,
    EventName.VQ_HQ_HL_FIGHT,
  ];
  private currencyBar: VQCurrencyBar | undefined;
  /** By their index, once the list has made them. */
  private readonly jumpCells: FormationJumpButton[] = [];

  /**
   * The attribute rows are drawn by onRenderPList, the places and the lamp by showFormation, so a
   * full redraw costs no more than these calls and a few texts.
   */
  refresh(): void {
    const { ui } = this;
    this.refreshPropList();
    ui.m_power.text = `战力 ${StringUtils.convertNum(DC.selfVo.combatPower)}`;
    this.refreshExp();
    ui.m_cLv.text = VQPlayerLevelTbl.getCfg(DC.selfVo.cLv)?.lv_name ?? "";
    this.showFormation();
  }

  /**
   * Compares the stock with the first material of the next grade's row. At grade 12 the row of
   * grade 13 is read; if it asks for 50 and 30 are there, the bar stands at 30 of 50 and the text
   * is 30/50.
   */
  refreshExp(): void {
    const { ui } = this;
    const { shipGrade, cLv } = DC.selfVo;
    ui.m_lv.text = String(shipGrade);
    // Where the level has no row, the present grade stands as its own limit.
    ui.m_lvMax.text = `/${VQPlayerLevelTbl.getCfg(cLv)?.rolelv_limit ?? shipGrade}`;
    const cost = VQRoleGradeTbl.getCfg(shipGrade + 1)?.materials?.at(0);
    if (!cost) {
      // No row or no material for the next grade means that nothing is left to reach, so the bar
      // is drawn full and the count gives way to words.
      ui.m_bar.set({ max: 1, value: 1 });
      ui.m_proVal.text = "已满级";
      return;
    }
    const [have, need] = [DC.getItemCostNum(cost[0]), cost[1]];
    ui.m_bar.set({ max: need, value: have });
    ui.m_proVal.text = `${StringUtils.convertNum(have)}/${StringUtils.convertNum(need)}`;
  }

  /**
   * Puts the hero on the first place and the pets, in the order of their slots, on the other five.
   * An empty slot passes undefined on to its place, so a pet that has left is not kept there.
   */
  showFormation(): void {
    const { m_pos1, m_pos2, m_pos3, m_pos4, m_pos5, m_pos6 } = this.ui.m_formationPos;
    const { deputyData, formationData } = DC.selfVo;
    const { idx = [], deputyId = [] } = formationOf(formationData) ?? {};
    // Without a formation both lists are empty, the lookup gives undefined, and the hero counts as
    // standing in slot 1.
    const heroSlot = idx.at(deputyId.indexOf(HERO_ID)) ?? 1;
    this.onPetPosRender({ id: HERO_ID, cfgId: 0 }, m_pos1);
    [m_pos2, m_pos3, m_pos4, m_pos5, m_pos6].forEach((cell, at) => {
      // The hero's own slot is left out.
      const slot = at + 1 < heroSlot ? at + 1 : at + 2;
      // For a hero in slot 3 the five places ask for slots 1, 2, 4, 5 and 6: those before his keep
      // their number, those from his on move up by one.
      this.onPetPosRender(
        deputyData.deputyPosArr.find((place) => place.idx === slot)?.deputy,
        cell,
      );
    });
    this.setHQSpine();
  }

  onPetPosRender(entry: LineupEntry | undefined, cell: FormationPlace): void {
    showLineupPlace(cell, entry);
  }

  /**
   * Draws the chosen lamp in m_hl and its plate in m_hp. Both are hidden when the feature is
   * closed or the player does not have the lamp.
   */
  setHQSpine(): void {
    const { m_hl, m_hp } = this.ui.m_formationPos;
    const { curId, horcruxDic, hsfDic } = DC.selfVo.vq_horcruxData;
    const lamp = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Horcrux) && horcruxDic[curId];
    m_hl.visible = m_hp.visible = Boolean(lamp);
    if (!lamp) return;
    const type = VQHQ2Tbl.getCfg(curId)?.type ?? 0;
    // The plate follows the stone of the lamp's type: its level, or 1 where there is no such
    // stone, leads to a row of plates.
    const plate = VQHQ2PanTbl.getCfg(VQHQ2StoneLevelTbl.getCfg(hsfDic[type]?.lv ?? 1)?.square ?? 0);
    // A plate has three skins, for types 1 to 3: type 2 takes index 1, which is skin2. Type 0,
    // from a lamp without a row, finds none.
    const skins = [
      [m_hl, VQHQ2LevelTbl.getCfg(curId, lamp.lv)?.square],
      [m_hp, plate && [plate.skin1, plate.skin2, plate.skin3][type - 1]],
    ] as const;
    // A holder without a skin is emptied, or the picture of the lamp before would stay in it.
    for (const [holder, skinId] of skins) {
      const skin = VQSkinTbl.getCfg(skinId ?? 0);
      if (skin) void showSK(VQResUrlEm.skillBaseUrl + skin.res, holder, { ax: 0.5, ay: 0.5 });
      else holder.removeChildren(true);
    }
  }

  /**
   * Setting the count makes the list draw its rows through the itemRenderer, which onAwake must
   * have set by then.
   */
  refreshPropList(): void {
    this.ui.m_list_prop.numItems = ATTRIBUTES.length;
  }

  onRenderPList(index: number, cell: FormationAttribute): void {
    const { key, sign } = ATTRIBUTES[index];
    // The attributes are looked up by key and not by position, so a missing one gives an empty
    // name and 0 without shifting the other rows.
    const shown = VQPropTbl.getShowProps(VQPropMgr.getLocalHeroFinalProp());
    const row = shown.find(({ uid }) => uid === key);
    cell.m_icon.icon = signURL(sign);
    cell.m_title.text = row?.name ?? "";
    cell.m_value.text = StringUtils.convertNum(row?.value ?? 0);
  }

  onClickSZ(): void {
    this.openLooks(FunctionOpenType.Fashion, 0);
  }

  onClickCH(): void {
    this.openLooks(FunctionOpenType.HeadTitle, 1);
  }

  onClickPlayerLv(): void {
    E.ins.event(EventName.VQ_CLICK_PLAYERLEVEL_BTN);
    E.ins.event(EventName.OPEN_OR_CLOSE_ROLE_VIEW, [true, 0]);
  }

  /**
   * The cells stand in the order of jumpBtnData, so the index of the tapped cell finds its entry.
   */
  onClickJump(cell: FormationJumpButton): void {
    this.follow(jumpBtnData[this.ui.m_jumpBtns.indexOfCell(cell)]);
  }

  /**
   * Takes one feature at a time, by the ids that bindFuncAndRedDot registers. The shared button is
   * worked out from both looks and not from open alone: closing one leaves it open while the other
   * is.
   */
  setOpenState(id: number, open: boolean): void {
    const { m_btn_sz, m_btn_ch } = this.ui;
    if (id === FunctionOpenType.HeadTitle) m_btn_ch.grayed = !open;
    if (LOOKS.includes(id))
      m_btn_sz.m_c1.selectedIndex = LOOKS.some((one) => VQFunctionOpenMgr.ins.isOpen(one)) ? 1 : 0;
    // A feature without a button here, such as HeadTitle, gives index -1 and so no cell, and
    // nothing more is done.
    const cell = this.jumpCells[jumpBtnData.findIndex(({ funcOpen }) => funcOpen === id)];
    if (cell) cell.m_openState.selectedIndex = open ? 1 : 0;
  }

  /** A dot lets go by itself when its badge is gone. */
  bindFuncAndRedDot(isBind = true): void {
    const { m_btn_playerLv, m_btn_sz } = this.ui;
    // Entries without funcOpen drop out, which leaves eight ids: two looks and six features.
    // Binding and releasing share this list, so what is registered is also what is let go.
    const ids = [...LOOKS, ...jumpBtnData.flatMap(({ funcOpen }) => funcOpen ?? [])];
    if (!isBind) return VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, ids);
    const dots = VQReddotManager.ins;
    dots.bindReddot(m_btn_playerLv.m_red, VQReddotConst.playerLvRise);
    dots.bindReddot(m_btn_sz.m_face.m_red, VQReddotConst.decorate);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, ids);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_close.onClick(this, this.onClosePanel);
    // Places are changed where the pets are.
    ui.m_formationPos.setClick(() => this.follow(PETS));
    ui.m_btn_sz.setClick(() => this.onClickSZ());
    ui.m_btn_ch.onClick(this, this.onClickCH);
    ui.m_btn_playerLv.onClick(this, this.onClickPlayerLv);
    ui.m_list_prop.itemRenderer = (index, cell) => this.onRenderPList(index, cell);
    ui.m_jumpBtns.onClickItem(this, this.onClickJump);
    // Each cell is remembered under the index of its entry, since setOpenState later gets a
    // feature id and no cell.
    ui.m_jumpBtns.setData(jumpBtnData, ({ title, funcOpen, redDot }, cell, index) => {
      this.jumpCells[index] = cell;
      cell.m_title.text = title;
      cell.m_icon.icon = signURL(title);
      cell.m_openState.selectedIndex = VQFunctionOpenMgr.ins.isOpen(funcOpen) ? 1 : 0;
      VQReddotManager.ins.bindReddot(cell.m_red, redDot);
    });
    this.currencyBar = new VQCurrencyBar(ui.m_top);
    this.currencyBar.onAwake();
    this.currencyBar.currModule = VQModuleEm.VQMain;
    // Comes after the list is built, because setOpenState can reach a button only once its cell is
    // in jumpCells.
    this.bindFuncAndRedDot();
  }

  override onEnable(): void {
    GSMIns.onRecord(ShipOrEC_LvMsg, this, this.refreshExp);
    GSMIns.onRecord(UserDeputyDataGS2C, this, this.showFormation);
    // Auto exploration goes on behind the screen, and brings experience.
    E.ins.on(EventName.STOCK_CHANGED, this, this.refreshExp);
    this.redraw();
  }

  protected override redraw(): void {
    this.refresh();
  }

  /**
   * The view was registered by itself for the features, so it has to be let go here. The currency
   * bar is unset if onAwake has not run.
   */
  override onDestroy(): void {
    this.currencyBar?.onDestroy();
    this.bindFuncAndRedDot(false);
  }

  /**
   * Closed features stop here; the true asks isOpen to tell the player why. Then an event goes
   * first if somebody listens for it, and otherwise the page is opened by its name.
   */
  private follow({ funcOpen, openEventName, view, args }: JumpBtnData): void {
    if (funcOpen && !VQFunctionOpenMgr.ins.isOpen(funcOpen, true)) return;
    // The name comes out of the data, so its payload cannot be checked against Payloads and the
    // untyped way is taken.
    if (openEventName && E.ins.hasListener(openEventName)) E.untyped.event(openEventName, true);
    else JumpView.openNamed(view, args);
  }

  /**
   * Both looks live in one window, and page chooses the part: 0 for fashion, 1 for titles.
   */
  private openLooks(id: FunctionOpenType, page: number): void {
    if (!VQFunctionOpenMgr.ins.isOpen(id, true)) return;
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_HEAD_MAIN_VIEW, [true, page]);
  }
}

/**
 * Gives the two events their payload types, so that a call with other arguments does not compile.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_HEAD_MAIN_VIEW]: [opens: boolean, page?: number];
    [EventName.OPEN_OR_CLOSE_ROLE_VIEW]: [opens: boolean, page?: number];
  }
}
