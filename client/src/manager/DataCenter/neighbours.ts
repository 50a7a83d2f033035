/*
 * Gives the data centre typed access to the managers above it without importing them. They are
 * reached through the shared `game` object, where each is optional, so a caller must cope with one
 * that is not there. Apart from `game`, the imports are types only and load nothing at run time.
 */
import type { Callback } from "../../../../engine/core";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { SkillMSG } from "../../../message/game/SkillMSG";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { game } from "../../game";
import type { AttrMap, AttrPair, ItemKey, ItemPair } from "../../tbl";
import type { EventName } from "../EventName";

interface Question {
  type: number;
  context: string;
  btnConfirmHandle: Callback | null | undefined;
  show(): void;
}

/**
 * What the data centre asks of the managers above it. A manager that enters itself in `game` is
 * checked against its line here.
 */
interface Neighbours {
  FloatEffect?: {
    upItems(text: string): void;
    upItems2(key: ItemKey, count: number, index: number): void;
  };
  ItemMgr?: {
    getItemArr(inv: InventoryAddGS2C, isAdd: boolean): readonly Readonly<ItemPair>[];
    getDesc(costs: ItemPair[]): string;
  };
  EquipMgr?: {
    ins: {
      getPower(record: UserDataGS2C, props: AttrMap): number;
      resetPower(props: AttrMap, shipGrade: number): number;
      getDeputProp(pet: DeputyGS2C, ownerProps: AttrMap, record: UserDataGS2C): AttrPair[];
    };
  };
  FGUITipsManager?: {
    ins: {
      /**
       * The event decides the type of the result; only the select view offers text and a confirm
       * handler to fill.
       */
      getData(event: EventName.TIPS_SELECT_VIEW): Question;
      getData(event: EventName.VQ_LOONG_LVUP): { show(): void };
    };
  };
  LevelMgr?: { inst: { onSkillChangeMsg(skill: SkillMSG): void } };
}

/**
 * This is the same object as `game`, not a copy, so a manager entered later is seen here too.
 */
export const neighbours: Neighbours = game;
