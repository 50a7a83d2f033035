/*
 * Turns the state of the bag, the marks, the gems and the books into counts for their dots. Each
 * class names its gate and the events that bear on it, while its realRefresh reads the data afresh
 * and hands numbers or booleans to setCount. No result is kept here between two refreshes. The
 * imported helpers decide what is claimable or empty, and this code combines their answers.
 */
import { FunctionOpenType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { claimableStages } from "../../VQEquipMark/rules";
import { callsForSynthesis, collectGems, fullestSmelt } from "../../VQGemstone/VQGem";
import { VQGemstoneCtrl } from "../../VQGemstone/VQGemstoneCtrl";
import { lineupPets } from "../../VQProp/power";
import { abyssPrice, claimableNodes } from "../../VQYaoMingLu/rules/tower";
import { BOOK_TYPES } from "../../VQYaoMingLu/VQYaoMimgLuData";
import { VQYaoMingLuMgr } from "../../VQYaoMingLu/VQYaoMingLuMgr";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";

/** From this share of its room on, the bag asks to be cleared. */
const NEARLY_FULL = 0.9;

/** A bag that is nearly full, and a resonance that the player has not looked at. */
export class VQEquipBagRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.EquipBag;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.VQ_DECOMPOSE_EQUIP,
    EventName.VQ_EQUIP_REFINE_ANSWERED,
  ];

  override realRefresh(): void {
    const { equipArr, equBagCount } = DC.getBagData();
    // The limit is inclusive: with room for 100 pieces, 90 call and 89 do not.
    this.setCount(
      VQReddotConst.campsiteBagEquipDecompose,
      equipArr.length >= equBagCount * NEARLY_FULL,
    );
    // The suit id itself is passed, not a number of suits, so a change of suit passes a different
    // value.
    this.setCount(VQReddotConst.refineResonace, DC.getUserEquipData().refineSuitId);
  }
}

export class VQEquipMarkRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.EquipMark;
  protected override readonly triggers = [EventName.VQ_EQUIP_MARK_UPDATE];

  override realRefresh(): void {
    this.setCount(VQReddotConst.equipMark, claimableStages(DC.selfVo.keYinData).length);
  }
}

export class VQGemRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Gem;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.DEPUTY_POS_DATA_CHANGED,
    EventName.VQ_GEMSTONE_RETURN_VALUE_CHANGE,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    // Index 0 is a valid hole, so the test has to be >= 0 and not truthiness. One pet with an
    // empty hole is enough.
    const hasHole = lineupPets(DC.selfVo).some(
      (pet) => VQGemstoneCtrl.getPetEmptyHoleIdx(pet) >= 0,
    );
    // A hole without a gem, or a gem without a hole, gives false. The gems are collected only once
    // a hole is found.
    this.setCount(VQReddotConst.gemInlay, hasHole && collectGems(0, true, false).length > 0);
    this.setCount(
      VQReddotConst.gemSynt,
      fullestSmelt().isFull || collectGems(0, true, true).some(callsForSynthesis),
    );
  }
}

export class VQYaoMingLuRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.YaoMingLu;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.VQ_YML_DATA_REFRESH,
    EventName.VQ_YML_FETTERS_STARUP,
    EventName.VQ_YML_FAIRY_FETTERS_REFRESH,
    EventName.VQ_MUTE_TOWER_INFO_REFRESH,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const books = VQYaoMingLuMgr.ins;
    this.setCount(
      VQReddotConst.yaoMingLuRise,
      BOOK_TYPES.some((type) => books.hasRise(type)),
    );
    // The price can be undefined, and then the comparison is false; an empty list is what calls.
    this.setCount(
      VQReddotConst.yaoMingLuAbyss,
      abyssPrice(books.getYMLData().abyss, false)?.length === 0,
    );
    this.setCount(VQReddotConst.playJiJingZhiGuLogin, true);
    // The key is built from the type, so a new entry in BOOK_TYPES needs a matching constant. A
    // tower with nothing to claim still writes its 0.
    for (const type of BOOK_TYPES)
      this.setCount(
        VQReddotConst[`playJiJingZhiGuReward${type}`],
        claimableNodes(books.getTower(type)).length,
      );
  }
}
