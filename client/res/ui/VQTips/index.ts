export * from "./AmountSlider";
export * from "./box";
export * from "./fragments";
export * from "./items";
