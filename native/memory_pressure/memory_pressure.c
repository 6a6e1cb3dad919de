// Tells the main process how short of memory macOS is:
//   getMemoryPressure(): "normal" | "warning" | "critical"
//   setListener(listener: ({ current, previous }) => void)
#include <dispatch/dispatch.h>
#include <node_api.h>
#include <sys/sysctl.h>

// Both are used on the JavaScript thread only.
static const char *announced_level;
static dispatch_source_t pressure_source;

static const char *read_level(void) {
  int level = DISPATCH_MEMORYPRESSURE_NORMAL;
  size_t size = sizeof(level);
  sysctlbyname("kern.memorystatus_vm_pressure_level", &level, &size, NULL, 0);
  switch (level) {
    case DISPATCH_MEMORYPRESSURE_CRITICAL: return "critical";
    case DISPATCH_MEMORYPRESSURE_WARN: return "warning";
    default: return "normal";
  }
}

static napi_value to_string(napi_env env, const char *text) {
  napi_value value = NULL;
  napi_create_string_utf8(env, text, NAPI_AUTO_LENGTH, &value);
  return value;
}

static void announce_change(napi_env env, napi_value listener, void *context, void *data) {
  const char *level = read_level();
  if (env == NULL || level == announced_level) return;

  napi_value change, receiver;
  napi_create_object(env, &change);
  napi_set_named_property(env, change, "current", to_string(env, level));
  napi_set_named_property(env, change, "previous", to_string(env, announced_level));
  announced_level = level;
  napi_get_undefined(env, &receiver);
  napi_call_function(env, receiver, listener, 1, &change, NULL);
}

static void on_system_event(void *announcer) {
  napi_call_threadsafe_function(announcer, NULL, napi_tsfn_nonblocking);
}

static void stop_listening(napi_env env, void *data, void *hint) {
  dispatch_source_cancel(pressure_source);
}

static napi_value get_memory_pressure(napi_env env, napi_callback_info info) {
  return to_string(env, read_level());
}

static napi_value set_listener(napi_env env, napi_callback_info info) {
  if (pressure_source != NULL) {
    napi_throw_error(env, NULL, "Listener can be set only once");
    return NULL;
  }

  size_t count = 1;
  napi_value listener;
  napi_threadsafe_function announcer;
  napi_get_cb_info(env, info, &count, &listener, NULL, NULL);
  if (napi_create_threadsafe_function(env, listener, NULL, to_string(env, "memory_pressure"), 0, 1, NULL,
                                      stop_listening, NULL, announce_change, &announcer) != napi_ok) {
    napi_throw_type_error(env, NULL, "The listener must be a function");
    return NULL;
  }
  // Listening is no reason to keep the process alive.
  napi_unref_threadsafe_function(env, announcer);

  announced_level = read_level();
  // Electron's JavaScript thread serves the main queue, so no event can race with `stop_listening`.
  pressure_source = dispatch_source_create(
      DISPATCH_SOURCE_TYPE_MEMORYPRESSURE, 0,
      DISPATCH_MEMORYPRESSURE_NORMAL | DISPATCH_MEMORYPRESSURE_WARN | DISPATCH_MEMORYPRESSURE_CRITICAL,
      dispatch_get_main_queue());
  dispatch_set_context(pressure_source, announcer);
  dispatch_source_set_event_handler_f(pressure_source, on_system_event);
  dispatch_resume(pressure_source);
  return NULL;
}

NAPI_MODULE_INIT() {
  const napi_property_descriptor functions[] = {
      {.utf8name = "getMemoryPressure", .method = get_memory_pressure},
      {.utf8name = "setListener", .method = set_listener},
  };
  napi_define_properties(env, exports, sizeof(functions) / sizeof(*functions), functions);
  return exports;
}
