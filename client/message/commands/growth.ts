import type {
  AntiqueType,
  FashionPropType,
  GemOpType,
  HorcruxColor,
  IdentifyAction,
  SacrificeAction,
  SoulPlateAction,
  SoulStageAction,
  SummonAction,
} from "../enums";
import type { DeputyGS2C } from "../game/DeputyGS2C";
import type { OneArtifactData } from "../game/OneArtifactData";
import type { EquipPos, GemUserData } from "../game/UserEquipMsg";
import type { InventoryText, Json } from "../json";
import type { SacrificeResult, VQ_AntiqueSacrificeOne, VQ_EquipPos } from "../vq/VQAntiqueMsg";
import type { VQ_ArtifactLevelup_Msg } from "../vq/VQArtifactMsg";
import type { HorcruxBubbleData, HorcruxPlateData } from "../vq/VQHorcruxMsg";
import type { HorcruxStage } from "../vq/soulStages";
import type { DressFashionData } from "../vq/VQLooksMsg";
import type { PowerChange } from "./core";
import type { eCmdType } from "./eCmdType";
import type { Command } from "./layout";

type WeaponSlots = Record<string, VQ_EquipPos>;

export interface GrowthCommands {
  /** Action 1 refines all slots, 3 one of them. */
  [eCmdType.EquipRefine]: Command<{
    value: [action: 1] | [action: 3, slot: number, level: number];
    numbers: [action: number];
    texts: [changed: Json<EquipPos[]>, inv: InventoryText];
  }>;
  /** A gem of 0 empties its hole. */
  [eCmdType.gem_put]: Command<{
    value: [action: GemOpType];
    strvalue: [holes: Json<number[]>, gems: Json<number[]>, petId: string];
    numbers: [action: GemOpType];
    texts: [
      pet: Json<Pick<DeputyGS2C, "id" | "gemIdArr">>,
      inv: InventoryText,
      power: Json<PowerChange> | "",
    ];
  }>;
  [eCmdType.gem_upgrade]: Command<{
    /** `count` stones are added. The pet is 0 for a main gem of the bag. */
    value: [gem: number, count: number, petId: number, hole: number];
    numbers: [gem: number, count: number, isSuccess: number];
    texts: [inv: InventoryText];
  }>;
  /** Claims a smelting reward. */
  [eCmdType.gem_return]: Command<{
    value: [gem: number];
    numbers: [type: number];
    texts: [
      inv: InventoryText,
      unused2: string,
      unused3: string,
      returnDic: Json<GemUserData["returnDic"]>,
    ];
  }>;
  [eCmdType.equipAntique]: Command<{
    value: [weapon: number, slot: number];
    numbers: [weapon: number, slot: number];
    texts: [slots: Json<WeaponSlots>];
  }>;
  [eCmdType.changeEquipAntiquePos]: Command<{
    value: [kind: AntiqueType, from: number, to: number];
    numbers: [kind: AntiqueType];
    texts: [slots: Json<WeaponSlots>];
  }>;
  [eCmdType.antiqueTuJian]: Command<{
    value: [atlasLevel: number];
    numbers: [atlasLevel: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.antiqueSacrifice]: Command<{
    /** `what` is the sacrifice's kind; for a reward its row. */
    value: [what: number, count: number, action: SacrificeAction];
    numbers: [action: SacrificeAction];
    /** Only draws have results, one for each, and now and then a present on top. */
    texts: [
      counters: Json<VQ_AntiqueSacrificeOne> | "",
      inv: InventoryText,
      results: Json<SacrificeResult[]> | "",
      present: InventoryText | "",
    ];
  }>;
  /** An identification is always answered as `Identify`. */
  [eCmdType.artifactIdentify]: Command<{
    value: [action: IdentifyAction, artifact: number];
    numbers: [action: IdentifyAction, artifact: number];
  }>;
  [eCmdType.artifactStarLevelup]: Command<{
    strvalue: [request: Json<VQ_ArtifactLevelup_Msg>];
    numbers: [artifact: number];
    texts: [artifact: Json<OneArtifactData>, inv: InventoryText];
  }>;
  /** General fragments become those of an artifact or a magic weapon, one for one. */
  [eCmdType.artifactShardChange]: Command<{
    value: [id: number, amount: number];
    numbers: [id: number, amount: number];
    texts: [inv: InventoryText];
  }>;
  /** `LingBaoBattleData` follows. */
  [eCmdType.lingbaoTuJian]: Command<{ value: [atlasLevel: number] }>;
  /** Lights a soul lamp that has level 0, or raises one. */
  [eCmdType.horcrux1]: Command<{
    value: [lamp: number, level: number];
    numbers: [lamp: number, level: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.horcrux2]: Command<{
    value: [action: SoulPlateAction, color: HorcruxColor, plateLevel?: number];
    strvalue:
      | []
      | [stones: Json<[stone: number, column: number, row: number][]>]
      | [stoneIds: Json<number[]>];
    numbers: [action: SoulPlateAction, color: HorcruxColor, plateLevel: number];
    texts: [plate: Json<HorcruxPlateData>];
  }>;
  /** Chooses the lamp that fights. The first one is a present. */
  [eCmdType.horcrux3]: Command<{ value: [action: 1, lamp: number]; numbers: [lamp: number] }>;
  /** Lights the soul fire; a count of 0 raises its layer. */
  [eCmdType.horcrux4]: Command<{
    value: [level: number, layer: number, lit: number, count: number];
    numbers: [level: number, layer: number, lit: number];
    texts: [powerSteps: Json<PowerChange[]>, inv: InventoryText];
  }>;
  /** A bubble is named by the time at which it ripens. */
  [eCmdType.horcrux5]: Command<{
    value: [action: SummonAction, countOrTime: number];
    numbers: [action: SummonAction, countBig: number, countSmall: number, allCount: number];
    texts: [
      results: Json<[item: string | number, count: number][]>,
      inv: InventoryText,
      bubbles: Json<HorcruxBubbleData[]>,
    ];
  }>;
  /** Takes the free stones, which come as `VQ_oneHSDataArr`. */
  [eCmdType.horcrux6]: Command<{
    value: [action: 2, lamp: number];
    numbers: [action: number, lamp: number];
  }>;
  [eCmdType.horcrux7]: Command<{
    value: [action: SoulStageAction, lamp: number, stageLevel: number];
    numbers: [action: SoulStageAction, lamp: number, stageLevel: number];
    texts: [inv: InventoryText, stages: Json<Record<string, HorcruxStage>>];
  }>;
  [eCmdType.dressFashion1]: Command<{
    value: [id: number, kind: FashionPropType];
    numbers: [id: number, kind: FashionPropType];
    texts: [looks: Json<DressFashionData>, inv: InventoryText];
  }>;
  [eCmdType.dressFashion2]: Command<{
    value: [id: number, star: number, item: number, kind: FashionPropType];
    numbers: [id: number, star: number, kind: FashionPropType];
    texts: [looks: Json<DressFashionData>, inv: InventoryText];
  }>;
  [eCmdType.dressFashion3]: Command<{
    value: [id: number, kind: FashionPropType];
    numbers: [kind: FashionPropType];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.dressFashion4]: Command<{
    value: [id: number, kind: FashionPropType];
    numbers: [id: number, kind: FashionPropType];
    texts: [looks: Json<DressFashionData>];
  }>;
  [eCmdType.dressFashion5]: Command<{
    value: [id: number, kind: FashionPropType];
    numbers: [id: number, kind: FashionPropType];
    texts: [looks: Json<DressFashionData>];
  }>;
}
