export * from "./bars";
export * from "./feed";
export * from "./furniture";
export * from "./home";
export * from "./house";
export * from "./turntable";
export * from "./windows";
export { signURL } from "../VQCommon";
