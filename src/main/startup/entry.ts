/*
 * Async context storage and observables are set up before bootstrapApp, so start-up code runs with
 * both.
 */
import { AsyncLocalStorage } from "node:async_hooks";
import { setContextStorage } from "#base/async/context.ts";
import { configureObservables } from "#base/observable/make_observable.ts";
import { bootstrapApp } from "./bootstrap_app.ts";

setContextStorage(new AsyncLocalStorage());
configureObservables();
bootstrapApp();
