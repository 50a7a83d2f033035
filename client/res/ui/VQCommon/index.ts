/** The kit that screens are declared with. Its catalogue is ../README.md. */
export {
  colours,
  measures,
  motions,
  onDark,
  onPaper,
  qualities,
  texts,
} from "../../../../art/parts";
export * from "./AmountPicker";
export * from "./bars";
export * from "./buttons";
export * from "./claim";
export * from "./cost";
export * from "./countdown";
export * from "./Drop";
export * from "./enter";
export * from "./fields";
export * from "./frames";
export * from "./labels";
export * from "./panels";
export * from "./parts";
export * from "./ranking";
export * from "./Reddot";
export * from "./RewardList";
export * from "./SuitedText";
export * from "./TabButton";
export * from "./tabs";
export * from "./texts";
export * from "./values";
export * from "./VQHead";
export * from "./VQItem";
